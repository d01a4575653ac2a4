/*
 * Supplies the games list, both carousels and the cells after a turn with what they show for one
 * kind of sequence; a subclass chooses the kind through Running and names the sections and cell
 * types. Nothing is stored: each answer is worked out from Sequence, which stays null until the
 * running one's content is ready, so until then no place shows it. The after-turn cells are split
 * in two by whether the next game costs tickets.
 */
namespace Lexaloo.Solo;

/// <summary>
/// Where players meet a kind of sequence: the next opponent or the running game in the games list, a card above it, one
/// among the events, and one after a turn in another game.
/// </summary>
public abstract class SoloChallengePlaces
    : InjectableBase,
        IGamesListFeature,
        IFeatureCarouselFeature,
        IEventCarouselFeature,
        IAfterTurnFeature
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

    /// <summary>
    /// Holds one item at most. The game is looked for before the stars are checked, so a running
    /// game stays listed when all stars are won, while a finished sequence without one leaves the
    /// list empty.
    /// </summary>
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
    /// <summary>
    /// Empty, not null, without a sequence.
    /// </summary>
    public string? EventChallengeId => $"{Sequence?.SequenceChallengeModel.Id}";
    public long EventStartedAt => Sequence?.SequenceChallengeModel.StartedAtTimestamp ?? 0;
    public long EventEndsAt => Sequence?.SequenceChallengeModel.EndedAtTimestamp ?? 0;
    public ChallengeType? EventChallengeType => ChallengeType.SoloSeriesSequence;

    public IEnumerable<AfterTurnCellKind> AfterTurnCells =>
        [KindOf(PlayCell, costsTickets: false), KindOf(PayEnergyCell, costsTickets: true)];

    protected SoloChallengeManager Solo { get; }

    /// <summary>For a game that runs, or costs nothing.</summary>
    protected abstract AfterTurnCellType PlayCell { get; }

    protected abstract AfterTurnCellType PayEnergyCell { get; }

    /// <summary>The one that runs.</summary>
    protected abstract SoloChallengeSequence? Running { get; }

    /// <summary>None before its look is there.</summary>
    private SoloChallengeSequence? Sequence =>
        Running is { } running && SoloChallengeUIManager.IsDLCReady(running) ? running : null;

    /// <summary>
    /// Both callbacks search again when called, so a cell that was announced can still come out as
    /// an empty list if the state has changed.
    /// </summary>
    private AfterTurnCellKind KindOf(AfterTurnCellType type, bool costsTickets) =>
        new(
            type,
            AfterTurnSection.Pve,
            () => FindNext(costsTickets) is not null,
            _ => FindNext(costsTickets) is { } next ? [MakeCell(type, next)] : []
        );

    /// <summary>
    /// Lets one of the two kinds through at a time. With no running game and a cost of 1, only the
    /// ticket kind finds a goal; with a running game, or a cost of 0, only the other does. Unlike
    /// in Items, a sequence with all stars won gives nothing even while a game runs.
    /// </summary>
    private SoloChallengeWithBotGoal? FindNext(bool costsTickets) =>
        Sequence is { IsMasteryCompleted: false } sequence
        && costsTickets
            == (!Solo.HasActiveGameForSequence(sequence) && _screens.GetNextGoalWithChallengeEnergyCost(sequence) > 0)
            ? _screens.GetGoalToPlay(sequence)
            : null;

    private AfterTurnCellModel MakeCell(AfterTurnCellType type, SoloChallengeWithBotGoal next)
    {
        var sequence = next.Challenge.ParentSequence;
        return new(
            type,
            SoloChallengeTexts.Find(sequence, SoloChallengeThemeHelper.GetBotNameKeyForGoal(next.Goal)),
            LocMain.Text("k3_solo_series_button_play")
        )
        {
            Subtitle = Solo.GetActiveGameForSequence(sequence) is { } game
                ? LocMain.Text("gamelist_vs", game.LocalPlayerScore, game.OpponentScore)
                : SoloChallengeTexts.Find(sequence, SoloChallengeThemeHelper.GetEventNameKey()),
        };
    }
}
