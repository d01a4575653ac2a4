using Brisko.Core.QLogger;
using Brisko.EventBus.Interfaces;
using Brisko.ObservableFramework;
using Brisko.Schedulers;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>
/// A copy of the back end's challenges, on which goals, events, solo games and the season are built. It is fetched at
/// log-in, when one begins or ends, and told of progress at once.
/// </summary>
public sealed partial class ChallengesManager
    : InjectableBaseWithModel<ChallengesManagerModel>,
        IEventSubscriber<ChallengeProgressedHubletEvent>,
        IEventSubscriber<WarmLaunchedEvent>
{
    private readonly QSRServiceSettings _app;
    private readonly IChallengeService _service;
    private readonly UserManager _users;
    private readonly ConfigManager _config;
    private readonly BadgeManager _badges;
    private readonly RepeatedRequest _classic;
    private readonly RepeatedRequest _personal;
    private readonly Moments _moments;
    private readonly EventSubscriptions _events = new();

    public ChallengesManager(
        Scheduler scheduler,
        QSRServiceSettings app,
        IChallengeService service,
        UserManager users,
        ConfigManager config,
        BadgeManager badges,
        IReadOnlyObservable<bool> isOnline
    )
    {
        (_app, _service, _users) = (app, service, users);
        (_config, _badges) = (config, badges);
        _classic = Own(new RepeatedRequest(isOnline, FetchFirstClassicChallenges));
        AreClassicChallengesKnown = Own(new Knowledge(isOnline, question: _classic));
        _personal = Own(new RepeatedRequest(isOnline, FetchFirstPersonalChallenges));
        ArePersonalChallengesKnown = Own(new Knowledge(isOnline, question: _personal));
        _moments = Own(new Moments(scheduler));
        _moments.Changed += OnMoment;
        Init(users, config, badges);
    }

    public ChallengeMap ChallengeMap => Model.ChallengeMap;

    /// <summary>Whether the back end has told since the login which of them run. Before, one may only be missing.</summary>
    public Knowledge AreClassicChallengesKnown { get; }

    /// <summary>The same for those that each player has for himself, such as a season's; anew each time he comes back.</summary>
    public Knowledge ArePersonalChallengesKnown { get; }

    public Task WhenPersonalChallengesKnown => _personal.WhenAnswered;

    public bool WeeklyChallengeOptedOut => Model.WeeklyChallengeOptedOut;

    /// <summary>Those that run now and may be shown.</summary>
    public IEnumerable<ChallengeModel> AllActiveCurrentChallenges => ChallengeMap.Values.Where(IsCurrent);

    public ChallengeModel? CurrentWeeklyChallenge =>
        GetEarliestActiveChallenge(ChallengeType.Weekly, ChallengeGroup.Classic);

    public ChallengeModel? CurrentDailyGoalChallenge =>
        GetEarliestActiveChallenge(ChallengeType.DailyGoal, ChallengeGroup.Classic);

    public ChallengeModel? CurrentMultipleEventChallenge =>
        GetEarliestActiveChallenge(ChallengeType.MultipleEventChallenge, ChallengeGroup.Classic);

    /// <summary>Also those that are over or haven't begun.</summary>
    public IEnumerable<PersonalChallengeModel> PersonalChallenges =>
        ChallengeMap.Values.OfType<PersonalChallengeModel>();

    public ChallengeModel? GetChallengeById(int? id) => id is { } known ? ChallengeMap.GetValueOrDefault(known) : null;

    /// <summary>Whether the game belongs to a short row of solo opponents, and not to a ladder.</summary>
    public bool IsFlashSoloChallenge(GameModel? game) =>
        GetChallengeById(game?.GameData.SoloChallengeExtraData?.ChallengeSequenceId)
            ?.GetChallengeConfigData<SoloChallengeConfigData>()
            ?.Config?.SequenceType == SoloChallengeSequenceTypes.Flash;

    /// <returns>Those that run now, the earliest first.</returns>
    public IEnumerable<ChallengeModel> GetChallengesOfType(ChallengeType type) =>
        ChallengeMap
            .Values.Where(challenge => challenge.Type == type && IsCurrent(challenge))
            .OrderBy(static challenge => challenge.StartedAtTimestamp);

    public IEnumerable<ChallengeModel> GetChallengesOfTypeAndGroup(ChallengeType type, ChallengeGroup group) =>
        GetChallengesOfType(type).Where(challenge => challenge.Group == group);

    public ChallengeModel? GetEarliestActiveChallenge(ChallengeType type) => GetChallengesOfType(type).FirstOrDefault();

    public ChallengeModel? GetEarliestActiveChallenge(ChallengeType type, ChallengeGroup group) =>
        GetChallengesOfTypeAndGroup(type, group).FirstOrDefault();

    public bool IsShown(ChallengeModel challenge) =>
        challenge.Status == GetActiveChallengeStatusForType(challenge.Type);

    public ChallengeStatus GetActiveChallengeStatusForType(ChallengeType type) =>
        // What was stored before a type came with an update doesn't name it.
        Model.ChallengeTypeUseStatus.GetValueOrDefault(type, ChallengeStatus.Published);

    /// <summary>Shows the drafts of a type in the place of what everybody sees, or no longer.</summary>
    public void SetActiveChallengeStatusForType(ChallengeStatus status, ChallengeType type)
    {
        if (GetActiveChallengeStatusForType(type) == status)
            return;
        Model.ChallengeTypeUseStatus[type] = status;
        Tell([.. GetChallengesOfType(type).Select(static challenge => challenge.Id)]);
        Save();
    }

    /// <summary>For who has marked what the player has seen.</summary>
    public void SaveChallenges() => Save();

    protected override void InitializeAfterHydrate()
    {
        foreach (var id in ChallengeMap.Keys)
            AwaitChange(id);
    }

    protected override Task DoLogin()
    {
        _events.Add<ChallengeProgressedHubletEvent>(this);
        _events.Add<WarmLaunchedEvent>(this);
        // Some have their words in the language that the player plays, and their names in that of the game.
        _events.Add<UserLocaleChangedEvent>(FetchAll);
        _events.Add<FontChangedEvent>(FetchAll);
        _events.Add<LineReturnedEvent>(FetchAll);
        FetchAll();
        return Task.CompletedTask;
    }

    protected override void DoLogout() => Forget();

    protected override void DeInitializeBeforeModelReset() => Forget();

    private bool IsCurrent(ChallengeModel challenge) => challenge.IsActive && IsShown(challenge);

    private static void Tell(IReadOnlyList<int> ids)
    {
        if (ids.Count > 0)
            GameEventBus.Instance.Dispatch(new ChallengesUpdatedEvent(ids));
    }

    /// <summary>Once more if they are on their way already: those may not know of the latest.</summary>
    private void FetchAll()
    {
        _lastChallengesFetchTime = TimeUtils.ServerUnix();
        ArePersonalChallengesKnown.Value = false;
        _classic.Begin().DoNotAwait(Log<ChallengesManager>.Instance);
        _personal.Begin().DoNotAwait(Log<ChallengesManager>.Instance);
    }

    private async Task<bool> FetchFirstClassicChallenges()
    {
        var isKnown = await FetchClassicChallenges(ChallengePollType.ColdLaunch, force: true);
        if (isKnown)
            AreClassicChallengesKnown.Value = true;
        return isKnown;
    }

    private async Task<bool> FetchFirstPersonalChallenges()
    {
        var isKnown = await FetchPersonalChallenges(ChallengePollType.ColdLaunch, force: true);
        if (isKnown)
            ArePersonalChallengesKnown.Value = true;
        return isKnown;
    }

    private void Forget()
    {
        ArePersonalChallengesKnown.Value = false;
        AreClassicChallengesKnown.Value = false;
        _events.End();
        _lastFutureFetchTime = 0;
        ChallengeMap.Clear();
        _messages.Clear();
        _answers.Clear();
        _questions.Clear();
        _repeated.Clear();
        _nextChanges.Clear();
        _untold.Clear();
    }
}
