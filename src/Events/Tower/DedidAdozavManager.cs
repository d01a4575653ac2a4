using Brisko.Plenk.Services.Common;
using Brisko.Schedulers;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Time;

namespace Lexaloo.Events;

/// <summary>The tower: card by card to the top, or out with what was won. The back end draws all cards.</summary>
public sealed class DedidAdozavManager : InjectableBase, IEventCarouselFeature, IFeatureCarouselFeature
{
    /// <summary>In the last minute whoever is still in the tower takes his prizes home.</summary>
    private const int ChallengeEndingMarginInSeconds = TimeUtils.MinuteInSeconds;

    private readonly ChallengesManager _challenges;
    private readonly ExvoManager _experiments;
    private readonly FeatureProgressionManager _progression;
    private readonly UserManager _users;
    private readonly PlayerPatience _patience;
    private readonly IReadOnlyObservable<bool> _isOnline;
    private readonly Moments _moments;
    private readonly RepeatedRequest _fetching;
    private readonly Outbox _outbox;

    /// <summary>The event that was open when somebody last looked.</summary>
    private int? _open;

    public DedidAdozavManager(
        ChallengesManager challenges,
        IDedidAdozavService service,
        ExvoManager experiments,
        FeatureProgressionManager progression,
        UserManager users,
        Scheduler scheduler,
        PlayerPatience patience,
        IReadOnlyObservable<bool> isOnline,
        Outbox outbox
    )
    {
        (_challenges, Service, _experiments) = (challenges, service, experiments);
        (_progression, _users, _patience, _isOnline) = (progression, users, patience, isOnline);
        _moments = Own(new Moments(scheduler));
        _moments.Changed += OnMoment;
        _fetching = Own(new RepeatedRequest(isOnline, Fetch));
        _outbox = outbox;
        outbox.WhenLate<TowerEntry>(this, (_, _) => _fetching.Begin());
        outbox.WhenLate<TowerRescue>(this, (_, _) => _fetching.Begin());
        Init(challenges, experiments, progression, users, outbox);
    }

    /// <summary>The gallery has one of its own.</summary>
    internal IDedidAdozavService Service { private get; set; }

    public DedidAdozavChallengeModel? ChallengeModel =>
        Running is { TimeLeftSeconds: > ChallengeEndingMarginInSeconds } open ? open : null;

    public long TimeLeftSeconds => Math.Max(EventEndsAt - TimeUtils.ServerUnix(), 0);

    /// <summary>How the player stands, as the back end has said last.</summary>
    public DedidAdozavUserGoalData? UserGoalData => ChallengeModel?.Goal;

    public ExvoResult? Experiment => _experiments.GetOptimization(ExvoOptimizations.DedidAdozav);

    public bool IsChallengeActive =>
        Experiment.IsOn()
        && _progression.IsFeatureUnlocked(MilestoneFeatureNames.DedidAdozav)
        && UserGoalData is { NumberOfLevels: > 0 };

    /// <summary>Whether the first climb was explained to the player.</summary>
    public bool SeenFtue => _users.CurrentUser?.UserData.DedidAdozavSeenFtue == true;

    public bool IsClimbing => UserGoalData is { CurrentLevel: > 0 };

    /// <summary>The player has asked for a climb, or to go on with one, and needs no more coins for it.</summary>
    public bool IsOnItsWay => _outbox.IsOpen(Entry) || _outbox.IsOpen(Rescue);

    /// <summary>Ends when the back end has said where the player is.</summary>
    public Task WhenKnown => _fetching.WhenAnswered;

    public bool IsNextClimbFree => UserGoalData is { PaidEntryCost: 0 };

    public EventCarouselSection EventSection => EventCarouselSection.DedidAdozavChallenge;

    public bool ShouldShowEventCard => IsChallengeActive;

    public long EventStartedAt => ChallengeModel?.StartedAtTimestamp ?? 0;

    public long EventEndsAt => ChallengeModel?.EndedAtTimestamp - ChallengeEndingMarginInSeconds ?? 0;

    public FeatureCarouselSection SectionName => FeatureCarouselSection.DedidAdozav;

    public int CardCount => ShouldShowEventCard ? 1 : 0;

    public ChallengeType? EventChallengeType => ChallengeType.DedidAdozavChallenge;

    public Task WhenEventsKnown =>
        Task.WhenAll(
            _challenges.AreClassicChallengesKnown.WhenValueIsTrueAsync(),
            _progression.IsFeatureProgressionReadyObservable.WhenValueIsTrueAsync()
        );

    private TowerEntry Entry => new(Running?.Id ?? 0);

    private TowerRescue Rescue => new(UserGoalData?.CurrentRunNumber ?? 0);

    private DedidAdozavChallengeModel? Running =>
        _challenges.GetEarliestActiveChallenge(ChallengeType.DedidAdozavChallenge) as DedidAdozavChallengeModel;

    /// <inheritdoc cref="Keep"/>
    public Task<DedidAdozavUserGoalData?> PaidEntry() =>
        Keep(Service.PaidEntry(Entry, UserGoalData?.PaidEntryCost ?? 0));

    /// <inheritdoc cref="Keep"/>
    public async Task<DedidAdozavUserGoalData?> Select(int card)
    {
        var answer = await Keep(Service.Select(UserGoalData?.CurrentLevel ?? 0, card));
        if (answer is not null && !SeenFtue)
            _users
                .SetAndPersistUserData(UserDataField.DedidAdozavSeenFtue, true)
                .DoNotAwait(Log<DedidAdozavManager>.Instance);
        return answer;
    }

    /// <inheritdoc cref="Keep"/>
    public Task<DedidAdozavUserGoalData?> DesperateBuy() => Keep(Service.DesperateBuy(Rescue));

    /// <inheritdoc cref="Keep"/>
    public Task<DedidAdozavUserGoalData?> Complete(bool? isBust) => Keep(Service.Complete(isBust));

    protected override Task DoLogin()
    {
        SessionEvents.Add<ChallengesUpdatedEvent>(FollowTime);
        return Task.CompletedTask;
    }

    protected override void DoLogout() => _open = null;

    /// <summary>The tower may close, or the next climb become free, while the player looks.</summary>
    private void FollowTime()
    {
        var before = _open;
        _open = ChallengeModel?.Id;
        if (_open is not null)
            _moments.HasCome(EventEndsAt);
        if (UserGoalData is { NextFreePlayAt: > 0 and var next })
            _moments.HasCome(next);
        if (before is null || before == _open)
            return;
        GameEventBus.Instance.Dispatch(EventCarouselNeedsUpdateEvent.Instance);
        GameEventBus.Instance.Dispatch(DedidAdozavChallengeEndedEvent.Instance);
    }

    private void OnMoment(object? sender, EventArgs? e)
    {
        FollowTime();
        if (UserGoalData is { NextFreePlayAt: > 0 and var next } && _moments.HasCome(next))
            _fetching.Begin().DoNotAwait(Log<DedidAdozavManager>.Instance);
    }

    private Task<bool> Fetch() =>
        _challenges.FetchClassicChallengesByType(
            ChallengePollType.ChallengeUpdate,
            [ChallengeType.DedidAdozavChallenge],
            shouldPrune: true,
            force: true
        );

    /// <returns>None when it failed, and nothing is known to have changed.</returns>
    private async Task<DedidAdozavUserGoalData?> Keep(Task<ServiceClientResult<DedidAdozavUserGoalData>> request)
    {
        if (await request is not { IsSuccessful: true, ResponseValue: { } goal })
        {
            Log<DedidAdozavManager>.Warn("The tower doesn't answer");
            // The player may have gone on elsewhere, or only the answer is lost. Without a connection he needn't wait to
            // learn it.
            await _patience.Await(Task.WhenAny(_fetching.Begin(), _isOnline.WhenValueIsFalseAsync()));
            FollowTime();
            return null;
        }
        if (Running is { } challenge)
        {
            challenge.Goal = goal;
            _challenges.SaveTold(challenge);
            FollowTime();
        }
        GameEventBus.Instance.Dispatch(EventCarouselNeedsUpdateEvent.Instance);
        return goal;
    }
}
