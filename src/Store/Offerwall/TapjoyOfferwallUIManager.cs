using Brisko.Core.Tasks;
using Lexaloo.Common.Time;

namespace Lexaloo.Store;

/// <summary>Leads the player to offers that bring coins, and tells when these have come.</summary>
public sealed class TapjoyOfferwallUIManager
    : InjectableBase,
        IDeepLinkHandler,
        IPopupSource,
        IEventSubscriber<WarmLaunchedEvent>
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    private readonly TapjoyOfferwallManager _offerwall;
    private readonly ExvoManager _experiments;
    private readonly UserManager _users;
    private readonly EconomyManager _economy;
    private readonly ConfigManager _config;
    private readonly DialogManager _dialogs;
    private readonly AppInfo _app;
    private readonly RemoteStorageFacade<RemoteStorageModel.UITapjoyOfferwallStore> _remote;
    private DialogController? _pending;
    private long _dismissed;
    private bool _hasSaidPending;
    private readonly Observable<bool> _isInFlow = new(false);

    public TapjoyOfferwallUIManager(
        TapjoyOfferwallManager offerwall,
        ExvoManager experiments,
        UserManager users,
        EconomyManager economy,
        ConfigManager config,
        DialogManager dialogs,
        DeepLinkManager links,
        RemoteStorageManager storage,
        AppInfo app
    )
    {
        (_offerwall, _experiments, _users, _economy) = (offerwall, experiments, users, economy);
        (_config, _dialogs, _app) = (config, dialogs, app);
        _remote = storage.Facade<RemoteStorageModel.UITapjoyOfferwallStore>();
        links.RegisterDeepLinkHandler(DeepLinkHandler.TapjoyOfferwallUIManager, this);
        Init(offerwall, experiments, users, economy, config, dialogs, storage);
    }

    public bool ShouldDisplayStoreCell => IsOffered("main_store_enabled");

    public bool ShouldDisplayMiniStoreCell => IsOffered("mini_store_enabled");

    /// <summary>Whether its card stands among the best offers or below them.</summary>
    public bool IsBestOffer =>
        Optimization?.GetOrDefaultVariable("main_store_position", "best_offers").Contains("best_offers") != false;

    /// <summary>Whether it is offered once there are no more scenes beside the day's gift.</summary>
    public bool CanShowOfferwallDailyLoginPostW2E => IsOffered("dlb_post_w2e_enabled");

    public IEnumerable<PopupConfig> Popups =>
        [
            new(
                "TapjoyRewardGranted",
                () => HasNewCoins,
                () => DisplayRewardsGranted().DoNotAwait(Log<TapjoyOfferwallUIManager>.Instance)
            ),
        ];

    private ExvoResult? Optimization => _experiments.GetOptimization(ExvoOptimizations.TapjoyOfferwall);

    private bool HasNewCoins =>
        _remote.Model.LastGrantTimeSeen.Value < (_users.CurrentUser?.UserData.LastTapjoyGrantTime ?? 0);

    public void DisplayOfferwall() => Visit().DoNotAwait(Log<TapjoyOfferwallUIManager>.Instance);

    public Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        DisplayOfferwall();
        return Task.CompletedTask;
    }

    /// <summary>The player comes back to the game, and what he has tried may be paid by now.</summary>
    public void OnEvent(WarmLaunchedEvent eventData)
    {
        if (TimeUtils.ServerUnixMS() >= _dismissed + _config.CurrentConfiguration.TapjoyRewardCheckTimeMillis)
            SessionEvents.End();
        else if (!_isInFlow.Value)
            InTurn(() => LookForCoins("warm_launch_offerwall")).DoNotAwait(Log<TapjoyOfferwallUIManager>.Instance);
    }

    protected override void InitializeDefaults() => (_dismissed, _hasSaidPending) = (0, false);

    private async Task Visit()
    {
        if (_isInFlow.Value || !_offerwall.IsTapjoyEnabledAndConnected || _offerwall.Offerwall is not { } offerwall)
            return;
        await InTurn(async () =>
        {
            var player = _users.CurrentUser;
            var hasOffers = await Request(offerwall).WrapWithLoadingPage(_dialogs);
            if (player != _users.CurrentUser)
                return;
            if (!hasOffers)
            {
                _dialogs.SpawnStandardDialog("TapjoyOfferwallErrorDialog");
                return;
            }
            _hasSaidPending = false;
            await offerwall.Show();
            if (player != _users.CurrentUser)
                return;
            _dismissed = TimeUtils.ServerUnixMS();
            SessionEvents.Add<WarmLaunchedEvent>(this);
            await LookForCoins("offerwall_dismissed");
        });
    }

    private async Task<bool> Request(IOfferwall offerwall)
    {
        var config = _config.CurrentConfiguration;
        var placement = _app.Sku == LexaSKU.Lexa1 ? config.TapjoyPlacementIdK1 : config.TapjoyPlacementId;
        if (string.IsNullOrEmpty(placement))
            return false;
        var request = offerwall.Request(placement);
        await Task.WhenAny(request, TaskUtil.Delay(Patience));
        return request.IsCompletedSuccessfully && await request;
    }

    private async Task InTurn(Func<Task> work)
    {
        using var flow = _isInFlow.Begin();
        await work();
    }

    private async Task LookForCoins(string reason)
    {
        var player = _users.CurrentUser;
        await _users.FetchUserData(reason, UserDataFieldSet.Tapjoy, force: true);
        if (player != _users.CurrentUser)
            return;
        if (HasNewCoins)
        {
            await DisplayRewardsGranted();
        }
        else if (!_hasSaidPending)
        {
            // Once for each visit.
            _hasSaidPending = true;
            _pending = _dialogs.SpawnStandardDialog("TapjoyOfferwallPendingRewardsDialog");
        }
    }

    private async Task DisplayRewardsGranted()
    {
        if (_users.CurrentUser is not { UserData: var data })
            return;
        TapjoyOfferwallTaxonomy.TrackOfferwallGrantDialog();
        _pending?.Close();
        _dialogs.SpawnDialogWithData<TapjoyRewardsGrantedDialogViewModel>(data.LastTapjoyCoinGrant ?? 0);
        _remote.Model.LastGrantTimeSeen.Value = data.LastTapjoyGrantTime ?? 0;
        SessionEvents.End();
        await _economy.FetchCurrentUserInventory();
    }

    private bool IsOffered(string variable) => _offerwall.IsTapjoyEnabledAndConnected && Optimization.IsOn(variable);
}
