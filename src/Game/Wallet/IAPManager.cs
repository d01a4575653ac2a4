/*
 * Gets the device's store ready to sell and shows its prices on the packages. At login GetReady
 * waits for a session with the purchase service and then initialises the purchaser; _whenReady
 * holds the outcome, which price display depends on. PrepareToSell asks for that session by way of
 * TryToSetIapSession and Acquire, which keeps the token protected in the model. Handlers for the
 * purchaser's events are attached at login and detached at logout. There _player rises, too, which
 * tells running work that its player has gone.
 */
using System.Globalization;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.EventBus.Interfaces;
using Brisko.ObservableFramework;
using Brisko.Payments.IAP;
using Brisko.Plenk.Services.Protection;
using Lexaloo.App;
using Lexaloo.Common.CrashReports;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;

namespace Lexaloo.Game;

/// <summary>
/// Sells packages for money. A purchase ends when the back end says that the player has what he paid for. The device's store
/// forgets it only then, and tells of it again until it does.
/// </summary>
public sealed partial class IAPManager
    : InjectableBaseWithModel<IAPManagerModel>,
        IEventSubscriber<InventoryUpdatedHubletEvent>
{
    private readonly InAppPurchaserBase _purchaser;
    private readonly IAPPurchaseService _service;
    private readonly ServiceClientLexaNetworkAppId _client;
    private readonly UserManager _users;
    private readonly ProtectedText _protection;
    private readonly AppInfo _appInfo;
    private readonly PlayerPatience _patience;
    private readonly IReadOnlyObservable<bool> _isOnline;
    private readonly RemoteStorageFacade<RemoteStorageModel.Purchases> _remote;
    private readonly RepeatedRequest _session;
    private IReadOnlyCollection<PackageModel> _packages = [];
    /// <summary>
    /// The latest attempt at a session. It is shared only while it runs; after that the next caller
    /// starts a new one.
    /// </summary>
    private Task<bool>? _acquisition;
    /// <summary>
    /// Null until the first initialisation begins, and kept at logout.
    /// </summary>
    private Task<Result>? _initialization;
    /// <summary>
    /// Begins as a finished false, so that before the first login IsReady is false and awaiting it
    /// returns at once.
    /// </summary>
    private Task<bool> _whenReady = Task.FromResult(false);
    private int _player;

    public IAPManager(
        InAppPurchaserBase purchaser,
        IAPPurchaseService service,
        ServiceClientLexaNetworkAppId client,
        UserManager users,
        ProtectedText protection,
        AppInfo appInfo,
        PlayerPatience patience,
        IReadOnlyObservable<bool> isOnline,
        RemoteStorageManager remoteStorage
    )
    {
        (_purchaser, _service, _client, _users) = (purchaser, service, client, users);
        (_protection, _appInfo, _patience, _isOnline) = (protection, appInfo, patience, isOnline);
        _remote = remoteStorage.Facade<RemoteStorageModel.Purchases>();
        // Repeated attempts don't insist on a new token; HandleSessionExpired does.
        _session = Own(new RepeatedRequest(isOnline, () => TryToSetIapSession(requestNewToken: false)));
        // Lasts as long as this object, not as long as a login, and therefore ends in Dispose.
        _client.SessionExpired += HandleSessionExpired;
        Init(users, remoteStorage);
    }

    /// <summary>
    /// False while the preparation runs and also when it failed. Completion is tested along with
    /// the result, because reading Result of an unfinished task would block.
    /// </summary>
    private bool IsReady => _whenReady is { IsCompletedSuccessfully: true, Result: true };

    /// <summary>Makes sure that the player can buy. What fails is tried again when the connection returns.</summary>
    public void PrepareToSell() => _session.Begin().DoNotAwait(Log<IAPManager>.Instance);

    /// <summary>Has packages show their prices as soon as the device's store has told them, and whenever they change.</summary>
    public async Task ValidateStorePackages(IReadOnlyCollection<PackageModel> packages)
    {
        // Kept before the wait, so that HandleCatalog can show prices for these packages later,
        // even if the store isn't ready now.
        _packages = packages;
        if (await _whenReady)
            ShowPrices();
    }

    protected override void InitializeAfterHydrate()
    {
        // The game speaks another language, in which the store writes prices, too.
        Events.Add<FontChangedEvent>(() => _purchaser.FetchProducts().DoNotAwait(Log<IAPManager>.Instance));
        Events.Add<InventoryUpdatedHubletEvent>(this);
        Events.Add<WarmLaunchedEvent>(PrepareToSell);
        // Each handler added from here on is removed in DeInitializeBeforeModelReset; one that
        // stayed would run twice after the next login.
        _purchaser.PurchaseCompleted += HandleCompleted;
        _purchaser.PurchaseFailed += HandleEnd;
        _purchaser.PurchaseCancelled += HandleEnd;
        _purchaser.PurchasePending += HandleEnd;
        _purchaser.CatalogUpdated += HandleCatalog;
        _isOnline.Changed += HandleConnection;
        // GetReady stops at its wait for a session, which PrepareToSell then requests. Awaiting
        // the first before calling the second could wait forever.
        _whenReady = GetReady(_player);
        PrepareToSell();
    }

    protected override void DeInitializeBeforeModelReset()
    {
        // Work begun with number 0 finds 1 when it resumes, and neither reports the store as ready
        // nor saves its token.
        _player++;
        _purchaser.PurchaseCompleted -= HandleCompleted;
        _purchaser.PurchaseFailed -= HandleEnd;
        _purchaser.PurchaseCancelled -= HandleEnd;
        _purchaser.PurchasePending -= HandleEnd;
        _purchaser.CatalogUpdated -= HandleCatalog;
        _isOnline.Changed -= HandleConnection;
        _service.ClearOverrideSession();
        _packages = [];
        _late.Clear();
        // Ends open purchases as cancelled, so that whoever awaits them goes on. Those that have
        // their result already keep it.
        foreach (var purchase in _purchases.Values)
            purchase.End.TrySetResult(new PurchaseCanceledEventArgs(purchase.ProductId, null));
    }

    protected override void Dispose(bool disposing)
    {
        base.Dispose(disposing);
        _client.SessionExpired -= HandleSessionExpired;
    }

    /// <summary>Whoever asks while somebody else does gets the same answer.</summary>
    private Task<bool> TryToSetIapSession(bool requestNewToken) =>
        _acquisition is { IsCompleted: false } ? _acquisition : _acquisition = Acquire(requestNewToken);

    private async Task<bool> Acquire(bool requestNewToken)
    {
        await WhenInitialized;
        await _users.WhenCurrentUser;
        // Taken after both waits, so it belongs to the player whose model is read next. A logout
        // during the request keeps the token out of the next player's model.
        var player = _player;
        var token = new ExpiringToken
        {
            Token = Model.ProtectedToken is { } text ? _protection.Unprotect(text) : null,
            Expires = Model.TokenExpires,
        };
        // The service may put another token into the object. Comparing it with the earlier text
        // avoids protecting and saving an unchanged one.
        var before = token.Token;
        if (!await _service.AcquireIapSession(token, _isOnline, requestNewToken))
            return false;
        if (player == _player && token.Token != before)
        {
            (Model.ProtectedToken, Model.TokenExpires) = (_protection.Protect(token.Token!), token.Expires);
            Save();
        }
        // Also true when the player has changed meanwhile: it tells of the session, not of the
        // saved token.
        return true;
    }

    private void HandleSessionExpired(object? sender, EventArgs e) =>
        TryToSetIapSession(requestNewToken: true).DoNotAwait(Log<IAPManager>.Instance);

    /// <summary>The kit begins once. To a later player the store tells what he has left unfinished.</summary>
    private async Task<bool> GetReady(int player)
    {
        await _service.WhenCurrentIapSession;
        if (player != _player)
            return false;
        if (_initialization is null)
            _initialization = _purchaser.Initialize();
        else
            _purchaser.RestorePurchases();
        // Later logins await the same task, so its outcome, good or bad, holds for them, too.
        var result = await _initialization;
        if (!result.IsSuccessful)
            Log<IAPManager>.Error("Purchaser init failed: {0}", result);
        // Compared once more, since the player may have logged out during the initialisation.
        return result.IsSuccessful && player == _player;
    }

    private void HandleCatalog(object? sender, CatalogEventArgs e)
    {
        // Earlier updates can be passed over, because ValidateStorePackages shows the prices
        // itself once the store is ready.
        if (IsReady)
            ShowPrices();
    }

    private void ShowPrices()
    {
        var isNew = false;
        foreach (var package in _packages)
        {
            if (!_purchaser.PurchasableItemsByProductId.TryGetValue(package.MtxIdentifier!, out var item))
            {
                Log<IAPManager>.Warn("The store doesn't know {0}", package.MtxIdentifier);
                // One unknown package doesn't keep the others from getting their prices.
                continue;
            }
            // Without the store's information the amount is written as dollars; with it the
            // store's own text is used, or an empty one if it has none.
            var price = item.StoreInfo is null ? DollarPrice.Write(item.PriceAmount) : item.DisplayPrice ?? "";
            // Compared before the new price is set below. One difference is enough: if the first
            // of three packages has changed, the other two can't turn the flag back.
            isNew |= package.LocalizedCost != price;
            package.SetPurchaseInfo(price, item.PriceAmount.ToString(CultureInfo.CurrentCulture), item.Currency);
        }
        // Unchanged prices end here, so a repeated catalogue doesn't make listeners refresh for
        // nothing.
        if (!isNew)
            return;
        // Package identifiers must be distinct here, as ToDictionary throws on a duplicate key.
        CrashReporter.LeaveBreadcrumb(
            "ValidateStorePackages called",
            _packages.ToDictionary(
                static package => package.PackageIdentifier,
                static object? (package) => $"{package.MtxIdentifier} {package.LocalizedCost}"
            )
        );
        // Sent after the loop, so that listeners find the new prices on all packages that the
        // store knows.
        GameEventBus.Instance.Dispatch(CarouselNeedsUpdateEvent.Instance);
        GameEventBus.Instance.Dispatch(EventCarouselNeedsUpdateEvent.Instance);
        GameEventBus.Instance.Dispatch(IapPackagesValidatedEvent.Instance);
    }
}
