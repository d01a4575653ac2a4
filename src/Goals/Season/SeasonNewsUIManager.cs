using Lexaloo.Board;
using Lexaloo.Common.Time;
using Lexaloo.Store;

namespace Lexaloo.Goals;

/// <summary>
/// What of a season comes to the player: its banner above the games and after a turn, its card in the store, its end with
/// whatever he has left there, and the greeting of the next.
/// </summary>
public sealed class SeasonNewsUIManager
    : InjectableBaseWithModel<SeasonNewsUIManagerModel>,
        IGamesListFeature,
        IPopupSource,
        IAfterTurnFeature,
        IStoreFeature,
        IEventSubscriber<ChallengesUpdatedEvent>,
        IEventSubscriber<DidNavigateEvent>,
        IEventSubscriber<HandledPopupTriggerEvent>
{
    private const string Rollover = "OnSeasonPassRollover";

    private readonly RewardsPassManager _pass;
    private readonly RewardsPassUIManager _ui;
    private readonly FirstSeasonUIManager _firstSeason;
    private readonly ChallengesManager _challenges;
    private readonly EconomyManager _economy;
    private readonly FeatureProgressionManager _features;
    private readonly ExvoManager _experiments;
    private readonly DialogManager _dialogs;
    private readonly NavigationManager _navigation;
    private readonly InboxManager _inbox;
    private readonly RemoteStorageFacade<RemoteStorageModel.SeasonPass> _remote;
    private readonly Func<PopupEventsTriggersManager?> _triggers;
    private readonly EventSubscriptions _events = new();
    private int? _season;
    private bool _isShown;
    private bool _isActive;
    private bool _isGreeting;

    /// <summary>A greeting for an earlier one ends.</summary>
    private int _player;

    public SeasonNewsUIManager(
        RewardsPassManager pass,
        RewardsPassUIManager ui,
        FirstSeasonUIManager firstSeason,
        ChallengesManager challenges,
        EconomyManager economy,
        FeatureProgressionManager features,
        ExvoManager experiments,
        DialogManager dialogs,
        NavigationManager navigation,
        InboxManager inbox,
        RemoteStorageManager remoteStorage,
        Func<PopupEventsTriggersManager?> triggers
    )
    {
        (_pass, _ui, _challenges, _economy) = (pass, ui, challenges, economy);
        (_firstSeason, _features, _experiments) = (firstSeason, features, experiments);
        (_dialogs, _navigation, _inbox, _triggers) = (dialogs, navigation, inbox, triggers);
        _remote = remoteStorage.Facade<RemoteStorageModel.SeasonPass>();
        Init(
            pass,
            ui,
            firstSeason,
            challenges,
            economy,
            features,
            experiments,
            dialogs,
            navigation,
            inbox,
            remoteStorage
        );
    }

    public GamesListSectionType SectionType => GamesListSectionType.RewardsPass;

    public IReadOnlyList<object> Items => _isShown ? [this] : [];

    public IEnumerable<PopupConfig> Popups =>
        [
            new(
                "SeasonPassSeasonEnd",
                async () => await IsSeasonNew() && HasPlayedBefore,
                () => Greet().DoNotAwait(Log<SeasonNewsUIManager>.Instance)
            ),
            new("SeasonPassSeasonStart", async () => await IsSeasonNew() && !HasPlayedBefore, ShowSeasonStartDialog),
            new("SeasonPassSeasonEndingSoon", ShouldShowSeasonEndingSoon, ShowSeasonEndingSoonDialog),
        ];

    public IEnumerable<StoreSectionPackagesModel> StoreSections =>
        _pass.HasActiveChallenge && _pass.IsVipForSale
            ? [new(StoreSectionType.SeasonPass, [new StorePackageSectionModel("", StorePackageSectionType.Default)])]
            : [];

    /// <summary>The player has been told what goals and keys are good for, from whatever device.</summary>
    public bool HasExplainedSeasons => _remote.Model.FtueSeen.Value;

    /// <summary>A greeting waits for whoever opens the season next.</summary>
    public bool IsGreetingDue => _remote.Model.LastSeasonStartedId.Value != Season?.Id;

    /// <summary>How often a season was greeted, or its gold pass offered again.</summary>
    public int TimesSeenSeasonStartDialog => Model.TimesSeenSeasonStartDialog;

    private RewardsPassDooberChallengeModel? Season => _pass.CurrentRewardsPassDooberChallenge;

    private bool HasPlayedBefore => _remote.Model.LastSeasonStartedId.Value is { } id && id != Season?.Id;

    /// <summary>Not after each turn: who leaves his prizes may like them to wait.</summary>
    public IEnumerable<AfterTurnBanner> GetAfterTurnBanners(bool isOnBoard)
    {
        var surfacing = _experiments.GetOptimization(ExvoOptimizations.RewardsPassSurfacing);
        var pause = surfacing?.GetOrDefaultVariable("backoff_logic_time", 0) ?? 0;
        var sinceLast = TimeUtils.ServerUnix() - Model.LastAfterTurnBannerTimestamp;
        // The same turn may ask more than once.
        if (
            !_pass.HasActiveChallenge
            || surfacing?.GetOrDefaultVariable("enabled", false) != true
            || _pass.Claimables.Count == 0 && !_pass.IsVipForSale
            || sinceLast >= TimeUtils.MinuteInSeconds && sinceLast < pause
        )
            return [];
        if (sinceLast >= pause)
        {
            Model.LastAfterTurnBannerTimestamp = TimeUtils.ServerUnix();
            Save();
        }
        return [new("SeasonPrizes", Place: 10)];
    }

    /// <summary>Whoever hasn't had a season yet also hears what one is.</summary>
    public void ShowComingSoonDialog()
    {
        var (target, dialog) = _remote.Model.FtueSeen.Value
            ? ("rollover_notice", "RewardsPassHudComingSoonDialog")
            : ("ramp_notice", "RewardsPassHudComingSoonInitialDialog");
        RewardsPassTaxonomy.TrackNullHudCellClick(target);
        RewardsPassTaxonomy.TrackDialogViewed(target);
        _dialogs.SpawnStandardDialog(dialog);
    }

    /// <summary>The player was greeted in the season, or led through it, and knows what it is.</summary>
    public void MarkSeasonStarted()
    {
        (_remote.Model.LastSeasonStartedId.Value, _remote.Model.FtueSeen.Value) = (Season?.Id, true);
        RememberSeasonStart();
        _ui.PostponeCatchUpHint();
    }

    public void OnEvent(ChallengesUpdatedEvent eventData) => Update();

    /// <summary>Whoever opens the season by himself is greeted there.</summary>
    public void OnEvent(DidNavigateEvent eventData)
    {
        if (eventData.ToRoute.RouteName == NavigationRoute.RewardsPass)
            GreetOrOffer().DoNotAwait(Log<SeasonNewsUIManager>.Instance);
    }

    /// <summary>Whoever stays logged in finds his games open, and never comes to them.</summary>
    public void OnEvent(HandledPopupTriggerEvent eventData)
    {
        if (eventData.TriggerKey == "OnColdLaunch")
            GreetHere(static () => GameEventBus.Instance.Dispatch(new PopupTriggerEvent(Rollover)))
                .DoNotAwait(Log<SeasonNewsUIManager>.Instance);
    }

    protected override void InitializeAfterHydrate()
    {
        _events.Add<ChallengesUpdatedEvent>(this);
        _events.Add<DidNavigateEvent>(this);
        _events.Add<HandledPopupTriggerEvent>(this);
        _features.IsFeatureProgressionReadyObservable.Changed += OnFeaturesReady;
        Update();
    }

    protected override void DeInitializeBeforeModelReset()
    {
        _events.End();
        _features.IsFeatureProgressionReadyObservable.Changed -= OnFeaturesReady;
    }

    protected override void DoLogout()
    {
        (_isShown, _isActive, _season) = (false, false, null);
        _player++;
    }

    private void OnFeaturesReady(object? sender, EventArgs? e) => Update();

    private async Task<bool> IsSeasonNew()
    {
        if (!_pass.HasActiveChallenge)
            return false;
        await _remote.WhenFirstFetchComplete;
        return IsGreetingDue && !_firstSeason.ShouldShowSeasonPassIntroFtue;
    }

    /// <summary>Each of the days in the experiment has its own, the earliest first.</summary>
    private async Task<bool> ShouldShowSeasonEndingSoon()
    {
        // Nobody hears of the end of what he hasn't heard of.
        if (await IsSeasonNew() || !_remote.Model.FtueSeen.Value)
            return false;
        var days = _experiments
            .GetOptimization(ExvoOptimizations.SeasonPass)
            ?.GetJSONVariable<int[]>("days_before_ending_soon");
        return _pass.HasActiveChallenge
            && days?.OrderDescending().ElementAtOrDefault(TimesEndingSoonSeen) is > 0 and var left
            && Season!.TimeLeftSeconds < left * TimeUtils.DayInSeconds;
    }

    /// <summary>Who hasn't bought the gold pass may be asked once more, in the season's first week sooner than later.</summary>
    private bool ShouldRepopPurchaseDialog =>
        Season is { } season
        && !_isGreeting
        && !IsGreetingDue
        && _pass.IsVipForSale
        && _experiments.GetOptimization(ExvoOptimizations.SeasonPassMainRewards) is { } offers
        && offers.GetOrDefaultVariable("start_of_season_repop_enabled", false)
        && offers.GetJSONVariable<int[]>("repop_cooldown_hours") is [var hours, .. var later]
        && Model.SeasonStartDialogLastSeenTimestamp
            + TimeUtils.HourInSeconds
                * (long)(season.TimeSinceStartSeconds < TimeUtils.WeekInSeconds ? hours : later.FirstOrDefault(hours))
            < TimeUtils.ServerUnix();

    private int TimesEndingSoonSeen => Model.EndingSoonSeasonId == Season?.Id ? Model.TimesSeenEndingSoonDialog : 0;

    private DialogController? ShowSeasonEndingSoonDialog()
    {
        (Model.TimesSeenEndingSoonDialog, Model.EndingSoonSeasonId) = (TimesEndingSoonSeen + 1, Season!.Id);
        Save();
        SendInboxMessage("SeasonPassEndingSoonDialog", "inbox_feature_rewardspass_end");
        return _dialogs.SpawnDialogWithData<RewardsPassBundlesDialogViewModel>();
    }

    /// <summary>Who has played a season before says good-bye to it first, and gets what he left there.</summary>
    private async Task Greet()
    {
        if (!await IsSeasonNew() || _isGreeting)
            return;
        _isGreeting = true;
        var player = _player;
        try
        {
            if (HasPlayedBefore)
                await ShowSeasonEndDialog();
            if (player == _player)
                ShowSeasonStartDialog();
        }
        finally
        {
            _isGreeting = false;
        }
    }

    private async Task GreetOrOffer()
    {
        await Greet();
        if (!ShouldRepopPurchaseDialog)
            return;
        RememberSeasonStart();
        _ui.ShowVIPUnlockDialog("start_of_season_repop");
    }

    private void RememberSeasonStart()
    {
        Model.TimesSeenSeasonStartDialog++;
        Model.SeasonStartDialogLastSeenTimestamp = TimeUtils.ServerUnix();
        Save();
    }

    private async Task ShowSeasonEndDialog()
    {
        var (player, left) = (_player, _pass.PreviousClaimables);
        // What can't be had now goes on waiting among the prizes.
        var prizes =
            left.Count == 0
                ? null
                : await _ui.ClaimUnseen(left, RewardsPassUIManager.SeasonEnd).WrapWithLoadingPage(_dialogs);
        if (player != _player)
            return;
        var last = _pass.LastRewardsPassChallenge;
        var isOwn = last is not null && last.Id == _remote.Model.LastSeasonStartedId.Value;
        if (
            (isOwn || prizes is not null)
            && _dialogs.SpawnDialogWithData<RewardsPassEndDialogViewModel>(
                null,
                [isOwn ? last : null, prizes?.NormalRewards ?? []]
            )
                is { } end
        )
            await end.WhenClosed;
    }

    private DialogController? ShowSeasonStartDialog()
    {
        if (Season is null)
            return null;
        var isFirst = !_remote.Model.FtueSeen.Value;
        MarkSeasonStarted();
        SendInboxMessage("SeasonPassStartDialog", "inbox_feature_rewardspass");
        return _dialogs.SpawnDialogWithData<RewardsPassSeasonDialogViewModel>(isFirst);
    }

    private void SendInboxMessage(string id, string text)
    {
        if (!_inbox.IsEnabledObservable.Value)
            return;
        _inbox
            .PushToInbox(
                new()
                {
                    Id = id,
                    Title = LocFormatData.Of(
                        $"{text}_title",
                        LocFormatData.Value(_pass.Theme.Key, _pass.Theme.NameKey.Key)
                    ),
                    Message = LocFormatData.Of($"{text}_message"),
                    CtaText = LocFormatData.Of("season_pass_look"),
                    CtaDeeplink = "?lx_action=navigate&lx_screen=season_pass",
                    MsgType = new(InboxMessageType.Deeplink),
                    ImageAddress = $"{_pass.Theme.Key}/icon",
                    StartTimestamp = TimeUtils.ServerUnixMS(),
                    EndTimestamp = Season!.EndedAtTimestamp * 1000,
                    ShowExpiry = true,
                }
            )
            .DoNotAwait(Log<SeasonNewsUIManager>.Instance);
    }

    private void Update()
    {
        var before = _season;
        _season = Season?.Id ?? _season;
        var hasBegun = before is not null && before != _season;
        if (hasBegun)
            RollOver().DoNotAwait(Log<SeasonNewsUIManager>.Instance);
        if (_isShown != _pass.HasPlace)
        {
            _isShown = !_isShown;
            GameEventBus.Instance.Dispatch(GamesListNeedsUpdateEvent.Instance);
        }
        if (_isActive == _pass.HasActiveChallenge)
            return;
        _isActive = !_isActive;
        if (_isActive && !hasBegun)
            GreetHere(() => _triggers()?.TrySendTrigger(Rollover)).DoNotAwait(Log<SeasonNewsUIManager>.Instance);
    }

    /// <summary>The season may come to be known only when the player is there already, and nobody asks again.</summary>
    private async Task GreetHere(Action sendTrigger)
    {
        if (!await IsSeasonNew())
            return;
        var route = _navigation.CurrentRoute.Value?.RouteName;
        if (route == NavigationRoute.RewardsPass)
            await Greet();
        // After a start the games stand there without a way to them.
        else if (route is NavigationRoute.Games or NavigationRoute.ColdLaunch && HasPlayedBefore)
            sendTrigger();
    }

    /// <summary>Another season has begun while the player is here.</summary>
    private async Task RollOver()
    {
        // Its first level has a prize for whoever asks for the season.
        await _challenges.FetchPersonalChallenges(ChallengePollType.ChallengeUpdate, force: true);
        await _economy.FetchCurrentUserInventory();
        // Who has opened it meanwhile is being greeted there.
        if (!_isGreeting && _navigation.CurrentRoute.Value?.RouteName == NavigationRoute.RewardsPass)
            await _navigation.NavigateToAsync(NavigationRoute.Games);
        _triggers()?.TrySendTrigger(Rollover);
    }
}
