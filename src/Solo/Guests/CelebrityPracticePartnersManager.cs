/*
 * Runs a guest's visit, whose dates, guest and prize come from an experiment's variables.
 * UpdateFromEXVO reads the dates, the guest and the look of his cards, and FollowTime then decides
 * what is due: fetching new experiments after the end, or Welcome during the visit. Welcome loads
 * the users and games before it creates an invitation. Wins are not stored but counted from the
 * visit's games, and each update of those games checks whether the prize is due. The saved model
 * remembers which prize was shown and which frame is still to be put on.
 */
using Brisko.Schedulers;
using Lexaloo.Common.Time;
using Lexaloo.People;
using Lexaloo.Simulation;

namespace Lexaloo.Solo;

/// <summary>
/// A guest who plays with everybody for a week. He invites the player, and whoever beats him often enough gets what he has
/// brought.
/// </summary>
public sealed partial class CelebrityPracticePartnersManager
    : InjectableBaseWithModel<CelebrityPracticePartnersManagerModel>,
        ICelebrityPartners,
        IEventSubscriber<ExvoExperimentsFetchedEvent>,
        IEventSubscriber<GamesUpdatedEvent>,
        IEventSubscriber<InventoryUpdatedEvent>,
        IEventSubscriber<FeatureMilestoneUpdatedEvent>,
        IEventSubscriber<StartOfGameCompleteEvent>
{
    /// <summary>Whoever couldn't win often enough any more isn't invited.</summary>
    private const int LeastSecondsToWin = TimeUtils.DayInSeconds;

    private readonly ExvoManager _experiments;
    private readonly EconomyManager _economy;
    private readonly ConfigManager _config;
    private readonly UserManager _users;
    private readonly GamesManager _games;
    private readonly DialogManager _dialogs;
    private readonly ProfileFramesManager _frames;
    /// <summary>
    /// Asked anew at each use, as there may be no board yet; Play does nothing then.
    /// </summary>
    private readonly Func<IGameUIManager?> _board;
    private readonly FeatureProgressionManager _progression;
    private readonly Moments _moments;

    /// <summary>Of the visit that runs or comes next, in Unix seconds.</summary>
    private long _start;
    /// <summary>
    /// Zero means that no visit is known, and FollowTime does nothing.
    /// </summary>
    private long _end;
    /// <summary>
    /// True while Welcome runs, so that a second call in the meantime can't invite the player
    /// twice.
    /// </summary>
    private readonly Observable<bool> _isInviting = new(false);
    /// <summary>
    /// The latest attempt to get the prize. It starts out completed, so that the first call to
    /// GrantReward can begin one.
    /// </summary>
    private Task _granting = Task.CompletedTask;

    public CelebrityPracticePartnersManager(
        ExvoManager experiments,
        EconomyManager economy,
        ConfigManager config,
        UserManager users,
        GamesManager games,
        DialogManager dialogs,
        ProfileFramesManager frames,
        Func<IGameUIManager?> board,
        FeatureProgressionManager progression,
        Scheduler scheduler
    )
    {
        (_experiments, _economy, _config, _users) = (experiments, economy, config, users);
        (_games, _dialogs, _frames, _board, _progression) = (games, dialogs, frames, board, progression);
        _moments = Own(new Moments(scheduler));
        // Lets the visit begin and end while the app is running, without a new login or fetch.
        _moments.Changed += (_, _) => FollowTime();
        Init(experiments, economy, games, config, users, frames, progression);
    }

    public bool IsEnabled => Variable("enabled", false);

    /// <summary>
    /// Zero if the variable is missing, and then nobody counts as having won.
    /// </summary>
    public int RequiredWins => Variable("numberOfVictoriesGoal", 0);

    public string RewardProductId => Variable("rewardProductId", "")!;

    public CelebribotFCCellConfig CelebribotFCCellConfig { get; private set; } = new();

    /// <summary>What the button to a game with him says.</summary>
    public string CtaButtonText =>
        HasWon ? CelebribotFCCellConfig.CtaButtonTextAfterCompletion : CelebribotFCCellConfig.CtaButtonText;

    /// <summary>Who is here, or comes next.</summary>
    public HqxId CelebribotHqxId { get; private set; }

    /// <summary>None before he is known.</summary>
    public UserModel? ActiveCelebribot => _users.GetUser(CelebribotHqxId);

    public bool IsEventActive => IsEnabled && IsWithinTimeFrame;

    /// <summary>
    /// Stays at zero once the visit is over.
    /// </summary>
    public long RemainingSeconds => Math.Max(_end - TimeUtils.ServerUnix(), 0);

    public bool ShouldShowCelebribotEvent =>
        IsEventActive && ActiveCelebribot is not null && IsValidBot && IsFeatureUnlocked;

    public GameModel? ActiveGame => _games.ActiveGames.FirstOrDefault(IsActiveCelebribotGame);

    /// <summary>
    /// Counted afresh from the games at each call, so it follows them without being saved.
    /// </summary>
    public int NumVictories => GamesOfVisit.Count(static game => game.IsLocalPlayerWinner);

    /// <summary>Of those that the prize takes.</summary>
    public int WonGames => Math.Min(NumVictories, RequiredWins);

    /// <summary>A "no" is none.</summary>
    public bool HasUserStarted =>
        GamesOfVisit.Any(static game => game is { LocalPlayerDidMove: true, IsDeclinedByLocalPlayer: false });

    /// <summary>
    /// Judged by the inventory, which may lag behind the last win until it is fetched again.
    /// </summary>
    public bool HasClaimedReward => _economy.HasProduct(RewardProductId);

    /// <summary>The last win has brought it.</summary>
    public bool CanDisplayRewards => HasWon && NumVictories == RequiredWins && Model.DisplayedReward != RewardProductId;

    /// <summary>So long the prize may take to come.</summary>
    public TimeSpan RewardWaitTime =>
        TimeSpan.FromSeconds(_config.CurrentConfiguration.CelebribotRewardWaitTimeInSeconds + 1);

    /// <summary>
    /// Without the first check a goal of 0 would make everybody a winner, as 0 wins are at least 0.
    /// </summary>
    private bool HasWon => RequiredWins > 0 && NumVictories >= RequiredWins;

    /// <summary>
    /// Both ends are excluded. With a start of 1000 the visit is still closed at 1000 and open at
    /// 1001, which is why FollowTime waits for the start plus one.
    /// </summary>
    private bool IsWithinTimeFrame => _start < TimeUtils.ServerUnix() && TimeUtils.ServerUnix() < _end;

    private bool IsFeatureUnlocked => _progression.IsFeatureUnlocked(MilestoneFeatureNames.FriendlyFaceOff);

    /// <summary>Whether the guest plays with this player, as far as is known.</summary>
    private bool IsValidBot =>
        ActiveCelebribot is not { } guest
        || !guest.IsInGroup(UserGroup.BlockedUser)
            && _users.CurrentUser is { } player
            && guest.GetEnabledLocales().Contains(player.DefaultLocale());

    /// <summary>Whoever was here before has had other ones.</summary>
    private IEnumerable<GameModel> GamesOfVisit =>
        _games.Games.Where(game => IsActiveCelebribotGame(game) && game.CreatedAtTimestamp >= _start);

    /// <summary>After a "no" the guest doesn't ask again for a while.</summary>
    private bool IsPastFirstMoveCooldown =>
        GamesOfVisit.All(game =>
            !game.IsDeclinedByLocalPlayer
            || game.LastGameActionTimestamp + Variable("firstMoveResurfaceCooldownMinutes", 0) * 60L
                < TimeUtils.ServerUnix()
        );

    /// <summary>
    /// The guest must be the current one, be on the configured list and be within his visit. Once
    /// the visit ends, his games therefore no longer count as active guest games, and NumVictories
    /// falls to zero.
    /// </summary>
    public bool IsActiveCelebribot(HqxId player) =>
        player == CelebribotHqxId && IsEventActive && _config.CurrentConfiguration.CelebribotIds.Contains(player);

    /// <summary>Leads to the game with the guest, or to a new one.</summary>
    public void Play()
    {
        // A running game goes first, so that the button doesn't lead to a second one.
        if (ActiveGame is { } game)
            _board()?.EnterGame(game, "games_list");
        else
            _board()
                ?.StartCreateGameFlow(CelebribotHqxId, GameCreateType.ManualBotMatched)
                .DoNotAwait(Log<CelebrityPracticePartnersManager>.Instance);
    }

    /// <summary>
    /// For a player who asks for the game himself, so it counts as accepted at once.
    /// </summary>
    public Task<GameModel?> CreateGame(GameCreateType createType, string context) =>
        CreateGame(createType, context, isInvitation: false);

    /// <summary>The player has seen it then.</summary>
    public void ShowRewardDialog()
    {
        // Saved before the dialog opens, so that CanDisplayRewards is already false while it is on
        // the screen.
        Model.DisplayedReward = RewardProductId;
        Save();
        _dialogs.SpawnDialogWithData<CelebrityPracticePartnerRewardUnlockDialogViewModel>();
    }

    /// <summary>Ends when the prize is the player's, or can't be had now.</summary>
    public Task GrantReward()
    {
        // Callers share one running attempt, so the package isn't requested twice at the same
        // time. An attempt that has ended without the prize, even by failing, can be followed by a
        // new one.
        if (_granting.IsCompleted && !HasClaimedReward)
            _granting = TakeReward();
        return _granting;
    }

    /// <summary>The last win may not have been counted yet.</summary>
    public void PutOnRewardWhenItComes() => Save(model => model.FrameToPutOn = RewardProductId);

    public void OnEvent(InventoryUpdatedEvent eventData)
    {
        var frame = Model.FrameToPutOn;
        // The wish stays saved until the frame is owned and the player's profile is there, and a
        // later inventory update tries again.
        if (frame == "" || !_economy.HasProduct(frame) || _users.CurrentUser?.Profile is null)
            return;
        // Cleared before the frame is put on, so that the next inventory update doesn't put it on
        // again over a later choice.
        Model.FrameToPutOn = "";
        Save();
        _frames.EquipProfileFrameAsync(frame).DoNotAwait(Log<CelebrityPracticePartnersManager>.Instance);
    }

    public void OnEvent(ExvoExperimentsFetchedEvent eventData)
    {
        if (eventData.ExperimentNames.Contains(ExvoOptimizations.CelebrityPracticePartners.Name))
            UpdateFromEXVO();
    }

    public void OnEvent(GamesUpdatedEvent eventData)
    {
        // Updates of games with other opponents can't change the wins against the guest.
        if (!eventData.Games.Any(IsActiveCelebribotGame))
            return;
        GameEventBus.Instance.Dispatch(CelebrityPracticePartnersBotUpdatedEvent.Instance);
        GrantRewardIfNecessary();
    }

    public void OnEvent(FeatureMilestoneUpdatedEvent eventData)
    {
        // Welcome turns back while the feature is locked, so the visit is looked at again once it
        // opens.
        if (eventData.UnlockedFeatureNames.Contains(MilestoneFeatureNames.FriendlyFaceOff))
            FollowTime();
    }

    public void OnEvent(StartOfGameCompleteEvent eventData)
    {
        // NoActionYet is no answer and isn't counted; a result other than Accepted counts as a
        // refusal.
        if (eventData.Game.IsAgainstCelebrityPracticePartner && eventData.Result != StartOfGameResult.NoActionYet)
            CelebribotsTaxonomy.TrackAnswer(eventData.Game, eventData.Result == StartOfGameResult.Accepted);
    }

    protected override void InitializeAfterHydrate()
    {
        Events.Add<ExvoExperimentsFetchedEvent>(this);
        Events.Add<GamesUpdatedEvent>(this);
        Events.Add<InventoryUpdatedEvent>(this);
        // What he puts on meanwhile is his last wish.
        Events.Add<ProfileFramesEquipClickedEvent>(() => Save(static model => model.FrameToPutOn = ""));
        // Blocking the guest makes IsValidBot false, so his cards and games have to be looked at
        // again.
        Events.Add<BlockedUsersUpdatedEvent>(UpdateSurfacingPoints);
        Events.Add<FeatureMilestoneUpdatedEvent>(this);
        Events.Add<StartOfGameCompleteEvent>(this);
    }

    protected override async Task DoLogin()
    {
        // The visit's variables come from the network, and Welcome needs to know whether the
        // feature is unlocked. Reading them earlier could miss the visit or turn it away as
        // locked.
        await _experiments.WhenNetworkDataAvailable;
        await _progression.IsFeatureProgressionReadyObservable.WhenValueIsTrueAsync();
        UpdateFromEXVO();
    }

    /// <summary>
    /// With the end at zero FollowTime rests until UpdateFromEXVO reads a visit again.
    /// </summary>
    protected override void DeInitializeBeforeModelReset() => (CelebribotHqxId, _start, _end) = (default, 0, 0);

    private bool IsActiveCelebribotGame(GameModel game) =>
        game.Opponent is { } opponent && IsActiveCelebribot(opponent.HqxId);

    /// <summary>
    /// The given value is used both when the experiment is absent and when it lacks the key.
    /// </summary>
    private T? Variable<T>(string key, T missing) =>
        _experiments.GetOptimization(ExvoOptimizations.CelebrityPracticePartners) is { } variant
            ? variant.GetOrDefaultVariable(key, missing)
            : missing;

    private void UpdateFromEXVO()
    {
        var variant = _experiments.GetOptimization(ExvoOptimizations.CelebrityPracticePartners);
        var range = variant?.GetJSONVariable<CelebribotEnabledDateRange>("enabledDateRange");
        // Both dates must be readable. If one isn't, neither is taken and the former dates stay.
        if (
            TimeUtils.TryParseTimestamp(range?.From, out var from) && TimeUtils.TryParseTimestamp(range?.To, out var to)
        )
            (_start, _end) = (from, to);
        // An empty configuration stands in for a missing one, so that the cards can read their
        // texts and colours without checking for null.
        CelebribotFCCellConfig = variant?.GetJSONVariable<CelebribotFCCellConfig>("fcCellConfig") ?? new();
        CelebribotHqxId = new(Variable("practicePartnerHQXID", 0));
        // Comes last, as it may start Welcome, which needs the new dates and the new guest.
        FollowTime();
    }

    /// <summary>A visit begins and ends also while somebody plays.</summary>
    private void FollowTime()
    {
        if (_end == 0)
            return;
        // The end is asked about first, because after it the start has passed as well. The other
        // way round, a finished visit would go to Welcome and no new experiments would be fetched.
        // What is fetched comes back through OnEvent and may bring the next visit.
        if (_moments.HasCome(_end))
            _experiments.FetchWarmLaunchExperiments().DoNotAwait(Log<CelebrityPracticePartnersManager>.Instance);
        else if (_moments.HasCome(_start + 1))
            Welcome().DoNotAwait(Log<CelebrityPracticePartnersManager>.Instance);
        UpdateSurfacingPoints();
    }

    /// <summary>Gets to know the guest, who then invites the player.</summary>
    private async Task Welcome()
    {
        if (_isInviting.Value || !IsEventActive || !IsFeatureUnlocked)
            return;
        // Held until the method is left, also by an exception, so that a later call can try again.
        using var invitation = _isInviting.Begin();
        try
        {
            // IsValidBot lets a guest pass who isn't known yet, so his groups and languages must
            // be loaded before he may invite anybody.
            await _users.FetchUsersAndProfilesByHqxIds(
                UserGroup.CelebrityPracticePartners,
                _config.CurrentConfiguration.CelebribotIds
            );
            // Before the games are there, a running game, earlier wins and a recent refusal would
            // all be missing, and the player could be invited wrongly.
            await _games.HasFetchedGamesSinceColdLaunch.WhenValueIsTrueAsync();
            UpdateSurfacingPoints();
            GrantRewardIfNecessary();
            // A player who hasn't started needs at least a day, 86400 seconds, to be invited: with
            // five hours left, 18000 seconds, he isn't. Whoever has already played in this visit
            // is still invited to another game until it ends.
            if (
                ActiveGame is null
                && IsPastFirstMoveCooldown
                && !HasWon
                && !_games.IsAtMaxGames
                && (HasUserStarted || RemainingSeconds >= LeastSecondsToWin)
            )
                await CreateGame(
                    GameCreateType.ManualBotMatched,
                    PracticePartnersGameContext.Autostart,
                    isInvitation: true
                );
        }
        catch (CreateGameException e)
        {
            // A game that couldn't be created is logged here with the guest's id; other failures
            // pass on to the caller's DoNotAwait.
            Log<CelebrityPracticePartnersManager>.Error(e, "The guest {0} can't invite the player", CelebribotHqxId);
        }
    }

    private async Task<GameModel?> CreateGame(GameCreateType createType, string context, bool isInvitation)
    {
        // There is one running game with the guest at most from here. An invitation leaves it as
        // it is, while a player's own request also accepts it.
        if (ActiveGame is { } running)
            return isInvitation ? running : Accept(running);
        // Checked again, as the visit may have ended while the caller was waiting.
        if (!IsEventActive || !IsValidBot || _users.CurrentUser is not { } player)
            return null;
        // Kept because new experiments may change the guest during the wait below, and the count
        // must name the one who was asked to play.
        var guest = CelebribotHqxId;
        var game = await _games.CreateGame(
            new()
            {
                CreateType = GameUtils.GetHqxCreateType(createType, GameType.Classic),
                OpponentId = guest,
                SwapCreator = true,
                Game = new(
                    new()
                    {
                        GameLang = new(_games.StandardLanguage(player.DefaultLocale())),
                        IgnorePracticePartnerInviteLimit = true,
                        MaxPracticePartnerGames = 999,
                        OpenPracticePartner = true,
                        PlaybackSeconds = 0,
                        PracticePartner = true,
                        SuppressGameboardNotificationDialogs = false,
                    }
                ),
            },
            isInvitation ? null : new NewGame(guest, GameType.Classic)
        );
        // Counted even if no game came back; the id is null then.
        CelebribotsTaxonomy.TrackCreateCelebribotsGame(guest, game?.Id, context);
        return game is null || isInvitation ? game : Accept(game);
    }

    /// <summary>Whoever has asked for a game needn't be asked, even if the guest was faster.</summary>
    private GameModel Accept(GameModel game)
    {
        // The flag is set before saving, so that whoever is notified already sees the game as
        // accepted.
        game.HasAcceptedInvite = true;
        _games.SaveAndNotifyGame(game);
        return game;
    }

    /// <summary>Once the back end knows all games that the player has won.</summary>
    private void GrantRewardIfNecessary()
    {
        // A win may still rest on a move that hasn't been sent, so the prize waits until no game
        // of the visit has one pending. The next update of the games checks again.
        if (HasWon && !HasClaimedReward && GamesOfVisit.All(static game => !game.HasPendingMove))
            GrantReward().DoNotAwait(Log<CelebrityPracticePartnersManager>.Instance);
    }

    /// <summary>The back end has mostly given it with the last win.</summary>
    private async Task TakeReward()
    {
        // Fetches the inventory first, as the prize may already be there. The package is requested
        // if it still isn't.
        await _economy.FetchCurrentUserInventory();
        if (!HasClaimedReward)
            await _economy.GrantPackage(Variable("rewardPackageId", "")!);
    }

    private void UpdateSurfacingPoints()
    {
        if (!IsFeatureUnlocked)
            return;
        // The event makes the cards read their values again, and the home lists are updated after
        // it.
        GameEventBus.Instance.Dispatch(CelebrityPracticePartnersBotUpdatedEvent.Instance);
        HomeLists.Update();
    }
}
