/*
 * Finds what was bought in the browser store and shows it package by package. Login, warm
 * launches, inventory updates and the store's return link all go through Check, which allows one
 * run at a time for the same player. A run compares the player's last grant time with the mark in
 * remote storage; if it is newer, the transactions are fetched and their packages queued in the
 * saved model. The queue is then emptied dialog by dialog, including what an earlier session left.
 * Links to the store are resolved here too.
 */
using Lexaloo.Common.Time;

namespace Lexaloo.Store;

/// <summary>Shows what the player has bought in the browser, and follows that store's links.</summary>
public sealed class QStoreUIManager
    : InjectableBaseWithModel<QStoreUIManagerModel>,
        IQStoreUIManager,
        IEventSubscriber<WarmLaunchedEvent>,
        IEventSubscriber<InventoryUpdatedHubletEvent>
{
    private const string AdsFreeBundle = "com.brisko.lxo.lxo3_bundle_ads_free_webstore";
    private const long DefaultTransactionCheckCooldownMs = 15 * TimeUtils.MinuteInSeconds * TimeUtils.SecondInMillis;

    private readonly QStoreManager _store;
    private readonly RemoteStorageFacade<RemoteStorageModel.UIQStore> _remote;
    private readonly ConfigManager _config;
    private readonly UserManager _users;
    private readonly EconomyManager _economy;
    private readonly DialogManager _dialogs;
    private readonly NavigationManager _navigation;
    /// <summary>
    /// Server time in milliseconds before which a warm launch starts no check. It moves only when a
    /// package was shown, and the other triggers ignore it.
    /// </summary>
    private long _nextCheck;
    /// <summary>
    /// The player whose check is running, or null.
    /// </summary>
    private CurrentUserModel? _checked;

    public QStoreUIManager(
        QStoreManager store,
        RemoteStorageManager storage,
        ConfigManager config,
        UserManager users,
        EconomyManager economy,
        DialogManager dialogs,
        NavigationManager navigation
    )
    {
        (_store, _config, _users, _economy) = (store, config, users, economy);
        (_dialogs, _navigation) = (dialogs, navigation);
        _remote = storage.Facade<RemoteStorageModel.UIQStore>();
        Init(store, storage, config, users, economy, dialogs, navigation);
    }

    public bool IsQstoreLink(string link) => _store.IsEnabled && PageOf(link) is not null;

    public bool HandleDeepLink(string link)
    {
        if (!_store.IsEnabled || PageOf(link) is not { } page)
            return false;
        // Slashes at both ends are dropped, so "/blog/" and "/blog" are the same page.
        switch (page.AbsolutePath.Trim('/'))
        {
            case "store-open":
                _store.HandleStoreOpen(page).DoNotAwait(Log<QStoreUIManager>.Instance);
                return true;
            case "store-return":
                _store.HandleStoreReturn();
                Check("qstore_deeplink");
                return true;
            case "blog":
                OpenBlogUrl();
                return true;
            default:
                // IsQstoreLink looks at scheme and host only, so a link it accepts can still end
                // here as not handled.
                QStoreTaxonomy.TrackBounceAuth("badurl");
                return false;
        }
    }

    /// <summary>Tells of the store in the browser.</summary>
    public void OpenBlogUrl() =>
        Lightbox.Host.OpenAddress(
            _store.QStoreContentConfig is { Url: { Length: > 0 } page } ? page : $"https://{_store.Host}/blog"
        );

    public void OnEvent(WarmLaunchedEvent eventData)
    {
        if (TimeUtils.ServerUnixMS() >= _nextCheck)
            Check("warm_launch_qstore");
    }

    public void OnEvent(InventoryUpdatedHubletEvent eventData) => Check("qstore_inventory_update");

    protected override void InitializeDefaults() => (_nextCheck, _checked) = (0, null);

    protected override void InitializeAfterHydrate()
    {
        Events.Add<WarmLaunchedEvent>(this);
        Events.Add<InventoryUpdatedHubletEvent>(this);
    }

    protected override async Task DoLogin()
    {
        await _users.WhenCurrentUser;
        Check(null);
    }

    /// <summary>The store's own host, or the one of the links that it gives to players.</summary>
    private Uri? PageOf(string link) =>
        Uri.TryCreate(link, UriKind.Absolute, out var page)
        && page.Scheme == Uri.UriSchemeHttps
        && (page.Host == _store.Host || page.Host == $"link.{_store.Host}")
            ? page
            : null;

    private void Check(string? reason)
    {
        // Triggers that come during a run for the same player are dropped, also while its dialogs
        // are open. Another player gets a run of his own.
        if (_store.IsEnabled && _users.CurrentUser is { } player && player != _checked)
            CheckForQStorePurchases(player, reason).DoNotAwait(Log<QStoreUIManager>.Instance);
    }

    /// <param name="reason">For which the player's data are fetched; none when they have just come.</param>
    private async Task CheckForQStorePurchases(CurrentUserModel player, string? reason)
    {
        // Set before the first await, so it already holds when Check returns.
        _checked = player;
        try
        {
            if (reason is not null)
                await _users.FetchUserData(reason, UserDataFieldSet.QStore, force: true);
            // The mark counts only once it has been fetched; before that, old grants could look
            // new.
            await _remote.WhenFirstFetchComplete;
            if (player != _users.CurrentUser)
                return;
            var granted = player.UserData.LastQStoreGrantTime ?? 0;
            // With a mark of 100 and a grant at 160, transactions from 100 on are fetched and the
            // mark becomes 160. A player without grants has 0 and fetches nothing.
            if (_remote.Model.LastGrantTimeSeen.Value < granted)
                await ProcessNewPurchases(player, granted);
            // Not tied to a new grant, so packages still queued from before are shown as well.
            if (player == _users.CurrentUser)
                await DisplayAllPurchases(player);
        }
        finally
        {
            // Somebody else may have logged in meanwhile, and is asked about too.
            if (_checked == player)
                _checked = null;
        }
    }

    private async Task ProcessNewPurchases(CurrentUserModel player, long granted)
    {
        var bought = await _store.FetchTransactionHistory(_remote.Model.LastGrantTimeSeen.Value);
        // Without it they are asked for once more.
        if (bought is null || player != _users.CurrentUser)
            return;
        // If the last answer held B, dated 160, and the mark is 160, the next answer brings B
        // again along with a new C. B is among the latest transactions, so only C is queued.
        foreach (var one in bought)
            if (one.Package is { } package && !Model.LatestTransactions.Contains(one.TransactionIdentifier ?? ""))
                Model.PackagesToShow.Add(package);
        // Replaced only after the loop has compared against the old set; it then holds just the
        // last answer.
        Model.LatestTransactions.Clear();
        Model.LatestTransactions.UnionWith(bought.Select(static one => one.TransactionIdentifier).OfType<string>());
        // Queue and transactions are saved before the mark moves. If the game ends in between, the
        // purchases are asked for again and recognised; the other way round they would be lost.
        Save();
        _remote.Model.LastGrantTimeSeen.Value = granted;
        await _economy.FetchCurrentUserInventory();
    }

    private async Task DisplayAllPurchases(CurrentUserModel player)
    {
        var hasPass = false;
        // The player is checked in each round, since a dialog may stay open long. What is left
        // remains queued.
        while (Model.PackagesToShow is [var next, ..] && player == _users.CurrentUser)
        {
            // Taken out and saved before it is shown, so an interrupted dialog does not come
            // twice.
            Model.PackagesToShow.RemoveAt(0);
            Save();
            // Unlike ||, this operator evaluates its right side even when hasPass is already true,
            // so later packages are still shown.
            hasPass |= await DisplayPurchase(next);
            _nextCheck =
                TimeUtils.ServerUnixMS()
                + (_config.CurrentConfiguration.QStoreTransactionFetchCooldown ?? DefaultTransactionCheckCooldownMs);
        }
        // Waits for the last package, so that the navigation does not come between two dialogs.
        if (hasPass)
            _navigation.NavigateTo(NavigationRoute.RewardsPass);
    }

    /// <returns>Whether the season's pass was among it.</returns>
    private async Task<bool> DisplayPurchase(TransactionPackage bought)
    {
        var id = bought.PackageIdentifier ?? "";
        QStoreTaxonomy.TrackOfferGranted(id);
        // True holds the ad-free lines of the one bundle, false all others. Lines without a
        // product or a positive quantity are dropped, which the later uses of the identifier rely
        // on.
        var lines = (bought.PackageProducts ?? [])
            .Where(line => line is { ProductIdentifier.Length: > 0, Quantity: > 0 })
            .ToLookup(line => id == AdsFreeBundle && EconomyManager.IsProductNoAds(line.ProductIdentifier!));
        // Two lines of 86,400 give one dialog with 172,800. Without such lines the sum is 0 and no
        // dialog comes.
        if (lines[true].Sum(static line => line.Quantity) is > 0 and var seconds)
            await Show<AdsFreeBundlePurchasedDialogViewModel>(seconds);
        PackageProductInstanceModel[] products =
        [
            .. from line in lines[false]
            where _economy.IsProductSupported(line.ProductIdentifier!)
            select _economy.ToLine(line.ProductIdentifier!, line.Quantity),
        ];
        if (products.Length > 0)
            await Show<StorePurchaseSuccessDialogViewModel>(
                new PackageModel
                {
                    PackageIdentifier = id,
                    ThumbnailImage = bought.ThumbnailImage,
                    PackageProducts = products,
                }
            );
        // Looks at supported products only, so a pass that was filtered out above leads nowhere.
        return products.Any(static line => EconomyManager.IsProductRewardsPassPremium(line.ProductIdentifier));
    }

    /// <summary>
    /// Completes when the dialog is closed, which keeps the dialogs one after the other.
    /// </summary>
    private Task Show<T>(object data)
        where T : DialogViewModelBase => _dialogs.SpawnDialogWithData<T>(data).UntilClosed();
}
