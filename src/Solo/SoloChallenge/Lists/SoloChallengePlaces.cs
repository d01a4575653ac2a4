namespace Lexaloo.Solo;

/// <summary>
/// Where players meet a kind of sequence: the next opponent or the running game in the games list, a card above it, and
/// another one among the events.
/// </summary>
public abstract class SoloChallengePlaces
    : InjectableBase,
        IGamesListFeature,
        IFeatureCarouselFeature,
        IEventCarouselFeature
{
    private readonly SoloChallengeUIManager _screens;

    protected SoloChallengePlaces(SoloChallengeManager solo, SoloChallengeUIManager screens)
    {
        (Solo, _screens) = (solo, screens);
        Init(solo, screens);
    }

    public abstract GamesListSectionType SectionType { get; }
    public abstract FeatureCarouselSection SectionName { get; }
    public abstract EventCarouselSection EventSection { get; }

    public IReadOnlyList<object> Items =>
        Sequence is { } sequence && !_screens.IsAutoStartedGameHidden(sequence)
            ? (object?)Solo.GetActiveGameForSequence(sequence) is { } game
                ? [game]
                : sequence.IsMasteryCompleted
                    ? []
                    : [sequence]
            : [];

    public int CardCount => Sequence is null ? 0 : 1;
    public bool ShouldShowEventCard => Sequence is not null;
    public string? EventChallengeId => $"{Sequence?.SequenceChallengeModel.Id}";
    public long EventStartedAt => Sequence?.SequenceChallengeModel.StartedAtTimestamp ?? 0;
    public long EventEndsAt => Sequence?.SequenceChallengeModel.EndedAtTimestamp ?? 0;
    public ChallengeType? EventChallengeType => ChallengeType.SoloSeriesSequence;

    protected SoloChallengeManager Solo { get; }

    /// <summary>The one that runs.</summary>
    protected abstract SoloChallengeSequence? Sequence { get; }

    Task IGamesListFeature.WhenReady => Task.CompletedTask;

    Task IFeatureCarouselFeature.WhenReady => Task.CompletedTask;
}
