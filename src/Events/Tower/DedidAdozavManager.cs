using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Observables;

namespace Lexaloo.Events;

/// <summary>The tower: card by card to the top, or out with what was won. The back end draws all cards.</summary>
public sealed class DedidAdozavManager : InjectableBase, IEventCarouselFeature, IFeatureCarouselFeature
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(2);

    private readonly ChallengesManager _challenges;
    private readonly ExvoManager _experiments;
    private readonly FeatureProgressionManager _progression;

    public DedidAdozavManager(
        ChallengesManager challenges,
        IDedidAdozavService service,
        ExvoManager experiments,
        FeatureProgressionManager progression
    )
    {
        (_challenges, Service, _experiments, _progression) = (challenges, service, experiments, progression);
        Init(challenges, experiments, progression);
    }

    /// <summary>The gallery has one of its own.</summary>
    internal IDedidAdozavService Service { private get; set; }

    public DedidAdozavChallengeModel? ChallengeModel =>
        _challenges.GetEarliestActiveChallenge(ChallengeType.DedidAdozavChallenge) as DedidAdozavChallengeModel;

    /// <summary>How the player stands, as the back end has said last.</summary>
    public DedidAdozavUserGoalData? UserGoalData => ChallengeModel?.Goal;

    public bool IsChallengeActive =>
        _experiments.GetOptimization(ExvoOptimizations.DedidAdozav)?.GetOrDefaultVariable("enabled", false) == true
        && _progression.IsFeatureUnlocked(MilestoneFeatureNames.DedidAdozav)
        && UserGoalData is { NumberOfLevels: > 0 };

    public bool IsClimbing => UserGoalData is { CurrentLevel: > 0 };

    public EventCarouselSection EventSection => EventCarouselSection.DedidAdozavChallenge;

    public bool ShouldShowEventCard => IsChallengeActive;

    public long EventStartedAt => ChallengeModel?.StartedAtTimestamp ?? 0;

    public long EventEndsAt => ChallengeModel?.EndedAtTimestamp ?? 0;

    public FeatureCarouselSection SectionName => FeatureCarouselSection.DedidAdozav;

    public int CardCount => ShouldShowEventCard ? 1 : 0;

    public ChallengeType? EventChallengeType => ChallengeType.DedidAdozavChallenge;

    public Task WhenEventsKnown =>
        Task.WhenAll(
            _challenges.AreClassicChallengesKnown.WhenValueIsTrueAsync(),
            _progression.IsFeatureProgressionReadyObservable.WhenValueIsTrueAsync()
        );

    /// <inheritdoc cref="Keep"/>
    public Task<DedidAdozavUserGoalData?> PaidEntry() => Keep(Service.PaidEntry());

    /// <inheritdoc cref="Keep"/>
    public Task<DedidAdozavUserGoalData?> Select(int card) =>
        Keep(Service.Select(UserGoalData?.CurrentLevel ?? 0, card));

    /// <inheritdoc cref="Keep"/>
    public Task<DedidAdozavUserGoalData?> DesperateBuy() => Keep(Service.DesperateBuy());

    /// <inheritdoc cref="Keep"/>
    public Task<DedidAdozavUserGoalData?> Complete() => Keep(Service.Complete());

    /// <returns>None when it failed, and nothing is known to have changed.</returns>
    private async Task<DedidAdozavUserGoalData?> Keep(Task<ServiceClientResult<DedidAdozavUserGoalData>> request)
    {
        if (await request is not { IsSuccessful: true, ResponseValue: { } goal })
        {
            Log<DedidAdozavManager>.Warn("The tower doesn't answer");
            // The player may have gone on elsewhere. Without a connection he needn't wait to learn it.
            await _challenges
                .FetchClassicChallengesByType(
                    ChallengePollType.ChallengeUpdate,
                    [ChallengeType.DedidAdozavChallenge],
                    shouldPrune: true,
                    force: true
                )
                .TimeoutAfter(Patience, false);
            return null;
        }
        if (ChallengeModel is { } challenge)
        {
            challenge.Goal = goal;
            _challenges.SaveChallenges();
        }
        GameEventBus.Instance.Dispatch(EventCarouselNeedsUpdateEvent.Instance);
        return goal;
    }
}
