using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Time;
using Lexaloo.Store;

namespace Lexaloo.Goals;

/// <summary>
/// One word on each of the day's boards, until they make enough points. All that is kept belongs to a day, and goes with
/// it.
/// </summary>
public sealed partial class DailyChallengeManager
    : InjectableBaseWithModel<DailyChallengeManagerModel>,
        IEventSubscriber<SceneSettledLateEvent>,
        IEventSubscriber<SettingsUpdatedEvent>
{
    private const string Box = "lxo3_mystery_box_daily_challenge";

    // The games of a day have numbers of their own, beyond all that the back end counts.
    private const long FirstGameId = 1L << 40;
    private const int GamesPerChallenge = 100;

    private readonly IDailyChallengeService _service;
    private readonly ChallengesManager _challenges;
    private readonly ConfigManager _config;
    private readonly ExvoManager _experiments;
    private readonly UserManager _users;
    private readonly MysteryBoxManager _boxes;
    private readonly SettingsManager _settings;
    private readonly LocalNotificationManager _reminders;
    private readonly RepeatedRequest _fetching;
    private readonly RepeatedRequest _sending;
    private readonly Observable<int> _freeBoardsRemaining = new(0);
    private readonly Dictionary<string, DailyChallengeGameModel> _known = [];
    private List<DailyChallengeGameModel> _games = [];

    /// <summary>An answer that was on its way meanwhile still has them.</summary>
    private readonly HashSet<string> _played = [];

    /// <summary>The challenge whose boards are there, and since when.</summary>
    private (int? Challenge, long Time) _fetched;

    public DailyChallengeManager(
        IDailyChallengeService service,
        ChallengesManager challenges,
        ConfigManager config,
        ExvoManager experiments,
        UserManager users,
        MysteryBoxManager boxes,
        MovesManager moves,
        SettingsManager settings,
        LocalNotificationManager reminders,
        IReadOnlyObservable<bool> isOnline
    )
    {
        (_service, _challenges, _config) = (service, challenges, config);
        (_experiments, _users, _boxes) = (experiments, users, boxes);
        (_settings, _reminders) = (settings, reminders);
        _fetching = Own(new RepeatedRequest(isOnline, TryFetch));
        _sending = Own(new RepeatedRequest(isOnline, SendWaitingWords));
        IsDayKnown = Own(new Knowledge(isOnline, () => IsChallengeComplete, _fetching));
        moves.AddNormalMoveProcessor(NormalMoveProcessorType.DailyChallenge, this);
        Init(challenges, config, experiments, users, boxes, settings, reminders);
    }

    public ExvoResult? Optimization => _experiments.GetOptimization(ExvoOptimizations.DailyChallenge);

    /// <summary>English comes in several kinds, and the challenge in some of them.</summary>
    public bool IsEnabled => Setting("feature_enabled") && (!LocUtils.IsEnglishLocale() || IsLocaleEnabled);

    public bool IsLocaleEnabled =>
        _users.CurrentUser is { } player
        && Optimization
            ?.GetJSONVariable<List<string>>("enabled_locales")
            ?.Contains(player.DefaultLocale().GetEnumStringValue()) == true;

    /// <summary>Whether the back end has told of today's boards.</summary>
    public Knowledge IsDayKnown { get; }

    public string RewardPackage => Optimization?.GetOrDefaultVariable("reward_package_identifier", "") ?? "";

    /// <summary>Today's. None before it was told.</summary>
    public ChallengeModel? CurrentChallenge =>
        IsEnabled ? _challenges.GetEarliestActiveChallenge(ChallengeType.DailyChallenge) : null;

    public int TargetPoints => Goal?.GoalValue ?? 0;

    /// <summary>Also those of which the back end doesn't know yet.</summary>
    public int Points => Math.Max(Goal?.Progress ?? 0, IsOfToday ? Model.Points : 0);

    public bool IsChallengeComplete => TargetPoints > 0 && Points >= TargetPoints;

    /// <summary>The back end says so, and has a box for it.</summary>
    public bool IsDailyChallengeCompleted => CurrentChallenge?.IsCompleted.Value == true;

    /// <summary>The next one first.</summary>
    public IReadOnlyList<DailyChallengeGameModel> DailyChallengeGames => _games;

    public DailyChallengeGameModel? NextGame => _games.FirstOrDefault();

    /// <summary>Today's. A day that has just turned brings others.</summary>
    public Task WhenBoardsArentAwaited => IsDayKnown.WhenNotAwaited();

    public IReadOnlyObservable<int> FreeBoardsRemaining => _freeBoardsRemaining;

    /// <summary>Before, a board of today may only be missing.</summary>
    public async Task WhenBoardsKnown()
    {
        await _challenges.AreClassicChallengesKnown.WhenValueIsTrueAsync();
        // They are fetched anew now and then.
        if (_fetched.Challenge is null)
            await _fetching.WhenAnswered;
    }

    /// <summary>The back end has counted all words that were laid.</summary>
    public Task WhenWordsAnswered => _sending.WhenAnswered;

    /// <summary>There is no board to play now.</summary>
    public bool HasLimitReached => _games.Count == 0;

    public int BoardIndex => IsOfToday ? Model.BoardIndex : 1;

    public long TimeLeft => CurrentChallenge?.TimeLeftSeconds ?? 0;

    public bool IsEndingSoon =>
        CurrentChallenge is not null && TimeLeft <= _config.CurrentConfiguration.GuildsDailyPuzzleExpireSoonSeconds;

    public bool HasSeenFtue => Model.HasSeenFtue;

    public bool HasSeenTooltipFtue => Model.HasSeenTooltipFtue;

    /// <summary>The box opens by itself; else it waits on the card.</summary>
    public bool IsRewardsFlowEnabled => Setting("rewards_flow_enabled");

    /// <summary>Whether a film brings more boards to who sees no advertisements.</summary>
    public bool IsWatchToEarnEnabled => Setting("w2e_enabled");

    public int BoardsOfWatchToEarn => Optimization?.GetOrDefaultVariable("w2e_move_count", 0) ?? 0;

    /// <summary>0 never, else after each so many boards.</summary>
    public bool IsInterstitialDue =>
        Math.Abs(Optimization?.GetOrDefaultVariable("interstitial_rate", 1) ?? 0) is > 0 and var rate
        && (BoardIndex - 1) % rate == 0;

    /// <param name="canGetBoards">Whoever has played all can have more.</param>
    public bool ShouldShowOnGamelist(bool canGetBoards) =>
        Setting("gameslist_surfacing_enabled") && HasSomethingToOffer(canGetBoards);

    public bool ShouldShowOnDrawer => Setting("drawer_surfacing_enabled") && HasSomethingToOffer(canGetBoards: false);

    /// <summary>As long as there is something to win, or a box to open.</summary>
    private bool HasSomethingToOffer(bool canGetBoards) =>
        IsEnabled
        && (
            GetDailyChallengeMysteryBox() is not null
            || Goal is not null && !IsChallengeComplete && (!HasLimitReached || canGetBoards && HasPlayedAll)
        );

    public bool ShouldShowOnNoTurnUX => Setting("ntux_surfacing_enabled") && IsEnabled && !HasLimitReached;

    private bool HasPlayedAll => _fetched.Challenge is not null && HasLimitReached;

    private ChallengeGoalModel? Goal => CurrentChallenge?.Progress?.FirstOrDefault();

    private bool IsOfToday => CurrentChallenge?.Id == Model.Challenge;

    /// <summary>It waits until the player opens it, whatever day it is.</summary>
    public MysteryBoxModel? GetDailyChallengeMysteryBox() =>
        _boxes.GetUnclaimedMysteryBoxes(ClaimType.DailyBoardChallenge, packageIds: [Box]).FirstOrDefault();

    public void MarkFtueAsSeen() => Save(static model => model.HasSeenFtue = true);

    public void MarkTooltipFtueAsSeen() => Save(static model => model.HasSeenTooltipFtue = true);

    public void OnEvent(SceneSettledLateEvent eventData)
    {
        if (eventData.Point == WatchToEarnSurfacingPoint.DailyChallenge)
            FetchDailyChallengeGame().DoNotAwait(Log<DailyChallengeManager>.Instance);
    }

    /// <summary>Asks for the boards of today.</summary>
    /// <returns>Whether they are there.</returns>
    public Task<bool> FetchDailyChallengeGame() => _fetching.Begin();

    private async Task<Action?> TryFetch()
    {
        if (CurrentChallenge is not { } challenge)
            return static () => { };
        var answer = await _service.FetchDailyChallengeGame();
        if (answer.ResponseValue is { Games: { } boards } told)
            // The day may have turned meanwhile.
            return CurrentChallenge?.Id == challenge.Id
                ? () => Take(challenge, boards, told.ChallengeBoardIndex)
                : null;
        Log<DailyChallengeManager>.Error("HandleDailyChallengeFetch Missing games in response");
        return null;
    }

    private void Take(ChallengeModel challenge, Dictionary<string, GameResponse> boards, int played)
    {
        LearnBoardIndex(challenge, played);
        var isNewDay = _fetched.Challenge is null;
        _fetched = (challenge.Id, TimeUtils.ServerUnix());
        _games =
        [
            .. boards
                .Where(board => !_played.Contains(board.Key))
                .Where(board => Model.WaitingWords.TrueForAll(word => word.BoardId != board.Key))
                .Select(board => Find(challenge.Id, board.Key, board.Value))
                .OfType<DailyChallengeGameModel>(),
        ];
        _freeBoardsRemaining.Value = _games.Count;
        IsDayKnown.Value = true;
        GameEventBus.Instance.Dispatch(DailyChallengeGamesSuccessfullyFetchedEvent.Instance);
        TellProgress();
        if (isNewDay)
            ScheduleLocalNotifs();
    }

    /// <summary>The player may have been at other boards before a log-out, or on another device.</summary>
    private void LearnBoardIndex(ChallengeModel challenge, int played)
    {
        if (!IsOfToday)
            (Model.Challenge, Model.BoardIndex, Model.Points) = (challenge.Id, 1, 0);
        Model.BoardIndex = Math.Max(Model.BoardIndex, played + 1);
        if (!HasSomethingToSend)
            Model.Points = Goal?.Progress ?? 0;
        Save();
    }

    protected override void InitializeDefaults() => (WasWordTooLate, _areRemindersOn) = (false, false);

    protected override Task DoLogin()
    {
        SessionEvents.Add<ChallengesUpdatedEvent>(LookAtDay);
        SessionEvents.Add<ExvoExperimentsFetchedEvent>(LookAtDay);
        SessionEvents.Add<WarmLaunchedEvent>(LookAtDay);
        SessionEvents.Add<SceneSettledLateEvent>(this);
        SessionEvents.Add<SettingsUpdatedEvent>(this);
        SessionEvents.Add<FirstLanguageChosenEvent>(chosen =>
        {
            // Who has done today's needs no other boards.
            if (!IsChallengeComplete)
                IsDayKnown.Outdate();
            _fetching.Change(() => chosen.Telling).DoNotAwait(Log<DailyChallengeManager>.Instance);
        });
        SessionEvents.Add<UserLocaleChangedEvent>(() =>
            _fetching.Begin().DoNotAwait(Log<DailyChallengeManager>.Instance)
        );
        SessionEvents.Add<RescheduleLocalNotificationsEvent>(ScheduleLocalNotifs);
        LookAtDay();
        _sending.Begin().DoNotAwait(Log<DailyChallengeManager>.Instance);
        return Task.CompletedTask;
    }

    protected override void DoLogout() => DropGames();

    private void DropGames()
    {
        _fetched = default;
        _games = [];
        _known.Clear();
        _played.Clear();
        _freeBoardsRemaining.Value = 0;
        IsDayKnown.Value = false;
    }

    /// <summary>A new day has new boards, however fresh the old ones are.</summary>
    private void LookAtDay()
    {
        var challenge = CurrentChallenge?.Id;
        if (_fetched.Challenge is { } before && before != challenge)
            DropGames();
        if (!IsEnabled && _users.CurrentUser is not null)
            IsDayKnown.GiveUp();
        TellProgress();
        // Points that weren't made here come from another device, which has played some of the boards.
        var isFresh =
            _fetched.Challenge is not null
            && (HasSomethingToSend || Goal?.Progress == Model.Points)
            && !TimeUtils.IsLongAgo(
                _fetched.Time,
                _config.CurrentConfiguration.DailyChallengeFetchFreshnessInterval,
                TimeUtils.ServerUnix()
            );
        if (challenge is not null && !isFresh)
            _fetching.Begin().DoNotAwait(Log<DailyChallengeManager>.Instance);
    }

    internal static void TellProgress()
    {
        GameEventBus.Instance.Dispatch(DailyChallengeProgressedEvent.Instance);
        GameEventBus.Instance.Dispatch(GamesListNeedsUpdateEvent.Instance);
        GameEventBus.Instance.Dispatch(GameModeSectionNeedsUpdateEvent.Instance);
    }

    /// <summary>There is one game for each board, also when it is told once more.</summary>
    private DailyChallengeGameModel? Find(int challenge, string boardId, GameResponse board)
    {
        if (_known.TryGetValue(boardId, out var known))
            return known;
        if (board is not { Moves: not null, GameData.GameLang.IsValid: true, Users: { Count: > 1 } users })
        {
            Log<DailyChallengeManager>.Error("AddDailyChallengeGames. invalid DailyChallengeGameResponse");
            return null;
        }
        var game = new GameModel();
        game.UpdateFromResponse(board);
        // Of himself the player may have told more since these were asked for.
        _users.MergeUserResponses(users.Where(user => user?.Id != _users.CurrentUserId));
        game.Users.AddRange(_users.GetUsers(users.Select(static user => user?.Id ?? default)));
        // What lies there has lain there before.
        game.LastSeenMoveIndex = game.Moves.Count - 1;
        game.Id = FirstGameId + (long)challenge * GamesPerChallenge + _known.Count;
        return _known[boardId] = new DailyChallengeGameModel(boardId, game);
    }

    private bool Setting(string name) => Optimization.IsOn(name);
}
