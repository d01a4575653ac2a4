using Lexaloo.Board;
using Lexaloo.Common.Time;
using Lexaloo.Store;

namespace Lexaloo.Goals;

/// <summary>
/// What of a season comes to the player: its banner above the games and after a turn, its card in the store, its end with
/// whatever he has left there, and the greeting of the next.
/// </summary>
public sealed partial class SeasonNewsUIManager
    : InjectableBaseWithModel<SeasonNewsUIManagerModel>,
        IGamesListFeature,
        IPopupSource,
        IAfterTurnFeature,
        IStoreFeature,
        IEventSubscriber<DidNavigateEvent>
{
    private const string Rollover = "OnSeasonPassRollover";

    private readonly RewardsPassManager _pass;
    private readonly RewardsPassUIManager _ui;
    private readonly RewardsUIManager _shows;
    private readonly FirstSeasonUIManager _firstSeason;
    private readonly ChallengesManager _challenges;
    private readonly EconomyManager _economy;
    private readonly FeatureProgressionManager _features;
    private readonly ExvoManager _experiments;
    private readonly DialogManager _dialogs;
    private readonly NavigationManager _navigation;
    private readonly InboxManager _inbox;
    private readonly ActiveTooltipManager _hints;
    private readonly RemoteStorageFacade<RemoteStorageModel.SeasonPass> _remote;
    private readonly Func<PopupEventsTriggersManager?> _triggers;
    private int? _season;
    private bool _isShown;
    private bool _hasPass;
    private bool _isActive;

    /// <summary>The season has begun before the player's eyes.</summary>
    private bool _hasTurnedHere;
    private readonly Observable<bool> _isGreeting = new(false);

    /// <summary>A greeting for an earlier one ends.</summary>
    private int _player;

    public SeasonNewsUIManager(
        RewardsPassManager pass,
        RewardsPassUIManager ui,
        RewardsUIManager shows,
        FirstSeasonUIManager firstSeason,
        ChallengesManager challenges,
        EconomyManager economy,
        FeatureProgressionManager features,
        ExvoManager experiments,
        DialogManager dialogs,
        NavigationManager navigation,
        InboxManager inbox,
        ActiveTooltipManager hints,
        RemoteStorageManager remoteStorage,
        Func<PopupEventsTriggersManager?> triggers
    )
    {
        (_pass, _ui, _shows, _challenges, _economy) = (pass, ui, shows, challenges, economy);
        (_firstSeason, _features, _experiments) = (firstSeason, features, experiments);
        (_dialogs, _navigation, _inbox, _hints, _triggers) = (dialogs, navigation, inbox, hints, triggers);
        _remote = remoteStorage.Facade<RemoteStorageModel.SeasonPass>();
        Init(
            pass,
            ui,
            shows,
            firstSeason,
            challenges,
            economy,
            features,
            experiments,
            dialogs,
            navigation,
            inbox,
            hints,
            remoteStorage
        );
    }

    public GamesListSectionType SectionType => GamesListSectionType.RewardsPass;

    public IReadOnlyList<object> Items => _isShown ? [this] : [];

    public IEnumerable<StoreSectionPackagesModel> StoreSections =>
        _pass.HasActiveChallenge && (_pass.HasVipForCurrentSeason || _pass.IsVipForSale && HasComeInTime)
            ? [new(StoreSectionType.SeasonPass, [new StorePackageSectionModel("", StorePackageSectionType.Default)])]
            : [];

    private RewardsPassDooberChallengeModel? Season => _pass.CurrentRewardsPassDooberChallenge;

    private long SecondsSinceAfterTurnBanner => TimeUtils.ServerUnix() - Model.LastAfterTurnBannerTimestamp;

    private bool IsAfterTurnBannerNew => SecondsSinceAfterTurnBanner < TimeUtils.MinuteInSeconds;

    /// <summary>Not after each turn: who leaves his prizes may like them to wait.</summary>
    public IEnumerable<AfterTurnBanner> GetAfterTurnBanners(bool isOnBoard)
    {
        var surfacing = _experiments.GetOptimization(ExvoOptimizations.RewardsPassSurfacing);
        var pause = surfacing?.GetOrDefaultVariable("backoff_logic_time", 0) ?? 0;
        // The same turn may ask more than once.
        if (
            !_pass.HasActiveChallenge
            || !surfacing.IsOn()
            || _pass.Claimables.Count == 0 && (IsGreetingDue || !OffersGold)
            || !IsAfterTurnBannerNew && SecondsSinceAfterTurnBanner < pause
        )
            return [];
        return [new("SeasonPrizes", Place: 10)];
    }

    /// <summary>The player sees it. Its pause begins with the first time, however fast his turns follow each other.</summary>
    public void MarkAfterTurnBannerShown()
    {
        if (!IsAfterTurnBannerNew)
            Save(static model => model.LastAfterTurnBannerTimestamp = TimeUtils.ServerUnix());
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

    /// <summary>Whoever opens the season by himself is greeted there.</summary>
    public void OnEvent(DidNavigateEvent eventData)
    {
        if (eventData.ToRoute.RouteName == NavigationRoute.RewardsPass)
            GreetOrOffer().DoNotAwait(Log<SeasonNewsUIManager>.Instance);
    }

    protected override void InitializeAfterHydrate()
    {
        Events.Add<ChallengesUpdatedEvent>(Update);
        Events.Add<DidNavigateEvent>(this);
        Events.Add(Update, _features.IsFeatureProgressionReadyObservable);
        Update();
    }

    protected override void DoLogout()
    {
        (_isShown, _hasPass, _isActive, _season, _hasTurnedHere) = (false, false, false, null, false);
        _player++;
    }

    private void Update()
    {
        var before = _season;
        _season = Season?.Id ?? _season;
        if (before != _season)
            CountSeason();
        var hasBegun = before is not null && before != _season;
        if (hasBegun)
            RollOver().DoNotAwait(Log<SeasonNewsUIManager>.Instance);
        if (_isShown != _pass.HasPlace)
        {
            _isShown = !_isShown;
            GameEventBus.Instance.Dispatch(GamesListNeedsUpdateEvent.Instance);
        }
        // Another device may have bought it.
        if (_hasPass != _pass.HasVipForCurrentSeason)
        {
            _hasPass = !_hasPass;
            GameEventBus.Instance.Dispatch(StoreUpdatedEvent.Instance);
        }
        if (_isActive == _pass.HasActiveChallenge)
            return;
        _isActive = !_isActive;
        if (_isActive && !hasBegun)
            GreetHere().DoNotAwait(Log<SeasonNewsUIManager>.Instance);
    }

    private void CountSeason()
    {
        var reason =
            _pass.HasGoals ? "unknown"
            : LocUtils.IsEnglishLocale() ? "pgl_disabled"
            : "pgl_disabled_locale";
        RewardsPassTaxonomy.TrackEnabled(
            _pass.IsEnabled,
            reason,
            reason == "pgl_disabled_locale" ? $"{LocUtils.GetCurrentLocaleCode()}" : ""
        );
    }

    /// <summary>Another season has begun while the player is here.</summary>
    private async Task RollOver()
    {
        // Whoever opens the game in another season than he closed it hasn't seen that.
        _hasTurnedHere = _triggers() is { IsStartOver: true };
        CloseWhatIsOver();
        // What its levels bring was told ahead, and the prize of the first one waits for whoever asks what he has.
        await _challenges.FetchPersonalChallenges(ChallengePollType.ChallengeUpdate, force: true);
        await _economy.FetchCurrentUserInventory();
        // Who has opened it meanwhile is being greeted there.
        if (!_isGreeting.Value && _navigation.CurrentRoute.Value?.RouteName == NavigationRoute.RewardsPass)
        {
            if (_ui.OpenScreen is { } page && _dialogs.DialogStack.FirstDialog()?.ViewModel == page)
            {
                await TurnPage();
                return;
            }
            await _navigation.NavigateToAsync(NavigationRoute.Games);
        }
        if (_hasTurnedHere)
            _triggers()?.TrySendTrigger(Rollover);
    }

    /// <summary>The player says good-bye to the season at which he looks, and goes on to the page of the next.</summary>
    private async Task TurnPage()
    {
        if (await IsSeasonNew() && IsFarewellDue)
        {
            using var greeting = _isGreeting.Begin();
            await ShowSeasonEndDialog(leadsOn: true);
        }
        if (_ui.OpenScreen is not { } page)
        {
            // He has left it meanwhile.
            _triggers()?.TrySendTrigger(Rollover);
            return;
        }
        await _navigation.NavigateToAsync(
            NavigationRoute.RewardsPass,
            new RewardsPassNavigationRouteParameters { ShowsPrizes = page.ShowsPrizes }
        );
        page.Close();
    }

    /// <summary>The dialogs speak of the season that has just ended, and of the time that it had left.</summary>
    private void CloseWhatIsOver()
    {
        // The player is led away from it soon.
        if (!_isGreeting.Value)
            _ui.OpenScreen?.Dialog?.Rest();
        _dialogs.DialogStack.GetDialog<RewardsPassBundlesDialogViewModel>()?.Close();
        if (_dialogs.DialogStack.GetDialog<RewardsPassPurchaseDialogViewModel>() is { IsBuying: false } offer)
            offer.Close();
    }
}
