using Brisko.Schedulers;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Time;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Clubs;

/// <summary>Knows the hidden word of the day, and what the player has found out. Whoever has no club may play too.</summary>
public sealed partial class GuildsDailyPuzzleManager
    : InjectableBaseWithModel<GuildsDailyPuzzleManagerModel>,
        IEventSubscriber<GuildsIdChangedEvent>
{
    /// <summary>What counts days in a row from Monday on, as counters call it.</summary>
    public const string WeeklyStreak = "weekly";

    /// <summary>For whoever has played before he joined a club.</summary>
    private const string JoinPackage = "lxo3_guild_join_after_cdp_completion_reward";

    /// <summary>The package's line in the table of prizes.</summary>
    private const string JoinLater = "first_join_after_cdp_completion";

    private readonly GuildsDailyPuzzleService _service;
    private readonly GuildsManager _guilds;
    private readonly UserManager _users;
    private readonly ExvoManager _experiments;
    private readonly ConversationManager _talks;
    private readonly EconomyManager _economy;
    private readonly ConfigManager _config;
    private readonly IDictionaryContent _dictionaries;
    private readonly IReadOnlyObservable<bool> _isOnline;
    private readonly Outbox _outbox;
    private readonly PlayerPatience _patience;
    private readonly RepeatedRequest _fetching;
    private LocDictionary? _words;
    private bool _isLoggedIn;

    public GuildsDailyPuzzleManager(
        GuildsDailyPuzzleService service,
        GuildsManager guilds,
        UserManager users,
        ConfigManager config,
        ExvoManager experiments,
        ConversationManager talks,
        EconomyManager economy,
        IDictionaryContent dictionaries,
        Scheduler scheduler,
        PlayerPatience patience,
        IReadOnlyObservable<bool> isOnline,
        Outbox outbox
    )
    {
        (_service, _guilds, _users, _config) = (service, guilds, users, config);
        (_experiments, _talks, _economy, _dictionaries) = (experiments, talks, economy, dictionaries);
        (_isOnline, Times, _outbox, _patience) = (isOnline, Own(new Moments(scheduler)), outbox, patience);
        _fetching = Own(new RepeatedRequest(isOnline, Fetch));
        PuzzleFetched = Own(new Knowledge(isOnline, () => !HasPuzzleExpired, _fetching));
        Own(
            new DataFlowAction(
                LookAtTime,
                invokeNow: false,
                Times,
                guilds.IsGuildsUnlockedObservable,
                guilds.IsInGuildObservable
            )
        );
        outbox.WhenLate<PuzzleRow>(this, (row, _) => IsShown(row) ? Task.CompletedTask : FetchAnew());
        Init(guilds, users, config, experiments, talks, economy);
    }

    public GuildsDailyPuzzleGameModel CurrentGame => Model.CurrentGame;

    public GuildsDailyPuzzleUserStreakData Streaks => Model.StreakData;

    /// <summary>Whether the puzzle of this run is the back end's.</summary>
    public Knowledge PuzzleFetched { get; }

    /// <summary>Whether nothing is on its way that would change it.</summary>
    public bool IsKnown => PuzzleFetched.Value && !_outbox.GetOpen<PuzzleRow>().Any();

    /// <summary>Tells when the day ends, when that is near, and when somebody without a club may play again.</summary>
    public Moments Times { get; }

    public bool IsEnabled => Setting("enabled", false);

    public bool IsEnabledForNonMembers => Setting("nonclub_enabled", false);

    public int JoinTrophies => CurrentGame.PrizeFor(JoinLater, EconomyManager.GuildsTrophy);

    public int JoinClubCoins => CurrentGame.PrizeFor(JoinLater, EconomyManager.GuildsCoin);

    public bool IsJoinGiftTaken => _economy.GetPackageModel(JoinPackage) is { Purchased: true };

    private ExvoResult? Optimization => _experiments.GetOptimization(ExvoOptimizations.GuildsDailyPuzzle);

    /// <summary>Members get more for it.</summary>
    public void OnEvent(GuildsIdChangedEvent eventData) =>
        FetchAnew().DoNotAwait(Log<GuildsDailyPuzzleManager>.Instance);

    /// <summary>Unless the day's is there.</summary>
    public void TryFetchDailyPuzzle()
    {
        if (!PuzzleFetched.Value || HasPuzzleExpired)
            FetchNow().DoNotAwait(Log<GuildsDailyPuzzleManager>.Instance);
    }

    /// <summary>Has the day's puzzle ready to be played.</summary>
    /// <returns>False without an answer.</returns>
    public async Task<bool> FetchOrCreateGameData()
    {
        await LoadWords();
        if (PuzzleFetched.Value && !HasPuzzleExpired && CurrentGame.Board is not null)
            return true;
        var answer = await _fetching.Change(_service.CreateDailyPuzzle);
        // Whoever has opened it before gets a refusal that brings it.
        var told = answer.ResponseValue
            ?? ServiceClientUtils.ReadRefusal<GuildsDailyPuzzleGameDataResponse>(answer.Response);
        if (told?.Data?.Board is null)
        {
            Log<GuildsDailyPuzzleManager>.Warn("CreateDailyPuzzle {0}", answer.ErrorInfo);
            return false;
        }
        TakeWhole(told);
        return true;
    }

    /// <summary>What days in a row have just brought. It is told once.</summary>
    public IReadOnlyList<PuzzleStreakGift> TakeStreakRewards()
    {
        PuzzleStreakGift[] given =
        [
            new(WeeklyStreak, Model.WeeklyGiftDays ?? Streaks.WeeklyStreak ?? 0, Streaks.WeeklyStreakRewards ?? new()),
            // For days in a row from before there were gifts for them.
            new("all_time", Streaks.LongTermStreak ?? 0, Streaks.BackfilledRewards ?? new()),
            new(
                "all_time",
                Model.LongTermGiftDays ?? Streaks.LongTermStreak ?? 0,
                Streaks.LongTermStreakRewards ?? new()
            ),
        ];
        (Streaks.WeeklyStreakRewards, Streaks.BackfilledRewards, Streaks.LongTermStreakRewards) = (null, null, null);
        Save();
        return [.. given.Where(static gift => !gift.Contents.IsEmpty)];
    }

    protected override void InitializeAfterHydrate()
    {
        Events.Add<WarmLaunchedEvent>(TryFetchDailyPuzzle);
        Events.Add<GuildsIdChangedEvent>(this);
        Events.Add<ExvoExperimentsFetchedEvent>(TryFetchDailyPuzzle);
    }

    protected override async Task DoLogin()
    {
        // An answer to the last player may have come after he had gone.
        (_isLoggedIn, PuzzleFetched.Value) = (true, false);
        await Task.WhenAll(_users.WhenCurrentUser, _experiments.WhenNetworkDataAvailable);
        SessionEvents.Add(new FetchedAfterOtherDevice(HubletChangedElsewhereResponse.DailyPuzzle, _fetching));
        TryFetchDailyPuzzle();
        await GrantInitialPackageIfNeeded();
    }

    protected override void DoLogout()
    {
        _isLoggedIn = PuzzleFetched.Value = false;
        (_judged, _judging) = (null, null);
    }

    private T Setting<T>(string variable, T otherwise)
        where T : notnull =>
        Optimization is { } trial ? trial.GetOrDefaultVariable(variable, otherwise) ?? otherwise : otherwise;

    private Task FetchAnew()
    {
        PuzzleFetched.Value = false;
        return FetchNow();
    }

    private Task FetchNow()
    {
        if (!_isLoggedIn)
            return Task.CompletedTask;
        if (IsEnabled)
            return _fetching.Begin();
        PuzzleFetched.GiveUp();
        return Task.CompletedTask;
    }

    private async Task<Action?> Fetch()
    {
        var answer = await _service.FetchDailyPuzzle();
        if (answer.ResponseValue is not { Data: not null } told)
            return answer.Response is { Status: 404 } ? PuzzleFetched.GiveUp : null;
        // The result says what the word has brought, and their letters know what they are worth.
        if (told.Data.State.Value == GuildsDailyPuzzleGameState.Win)
            await LoadWords();
        return () => TakeWhole(told);
    }

    private async Task LoadWords() =>
        _words ??= await LocDictionaryCache.Prefetch(LocaleCode.EN, LocDictionary.FullWordList, _dictionaries);

    /// <summary>Takes the place of all that was known. What the player is writing stays for as long as it is the next row.</summary>
    private void TakeWhole(GuildsDailyPuzzleGameDataResponse told)
    {
        var before = CurrentGame;
        var isSameRow = told.Data?.EndsAt == before.EndsAt && (told.Data.Moves?.Count ?? 0) == before.Moves.Count;
        Model.CurrentGame = new() { CurrentGuess = isSameRow ? before.CurrentGuess : "" };
        Take(told);
        FollowDay();
    }

    private void Take(GuildsDailyPuzzleGameDataResponse told)
    {
        if (told.Data is { } data)
            CurrentGame.Update(data);
        if (told.StreakData is { } streaks)
        {
            if (streaks.WeeklyStreakRewards is not null)
                Model.WeeklyGiftDays = streaks.WeeklyStreak;
            if (streaks.LongTermStreakRewards is not null)
                Model.LongTermGiftDays = streaks.LongTermStreak;
            // What hasn't been shown yet waits for its moment.
            streaks.WeeklyStreakRewards ??= Streaks.WeeklyStreakRewards;
            streaks.LongTermStreakRewards ??= Streaks.LongTermStreakRewards;
            streaks.BackfilledRewards ??= Streaks.BackfilledRewards;
            Model.StreakData = streaks;
        }
        Model.LastPuzzleCompletionTimestamp = told.LastPuzzleCompletionTimestamp ?? Model.LastPuzzleCompletionTimestamp;
        Model.WasClubMemberForLastPuzzleCompletion = told.WasClubMemberForLastPuzzleCompletion
            ?? Model.WasClubMemberForLastPuzzleCompletion;
        Save();
        // Else the lists that hear of it would leave it out.
        PuzzleFetched.Value = true;
        Tell();
    }

    private static void Tell()
    {
        GameEventBus.Instance.Dispatch(GuildsDailyPuzzleGameUpdatedEvent.Instance);
        GameEventBus.Instance.Dispatch(CarouselNeedsUpdateEvent.Instance);
        GameEventBus.Instance.Dispatch(GameModeSectionNeedsUpdateEvent.Instance);
        GameEventBus.Instance.Dispatch(GamesListNeedsUpdateEvent.Instance);
    }

    private async Task GrantInitialPackageIfNeeded()
    {
        await _economy.HasFetchedPackages.WhenValueIsTrueAsync();
        if (
            IsEnabled
            && _economy.GetPackageModel("lxo3_foresight_powerup_ftue") is { Purchased: false } package
            && (await _economy.GrantPackage(package.PackageIdentifier)).IsSuccessful
        )
            // A guest who gives an address logs in once more.
            _economy.UpdatePackageToPurchased(package.PackageIdentifier);
    }
}
