/*
 * Keeps a local model of the player's coins, inventory, packages and coin products, and answers
 * questions about them from it without a request. After hydration InitializeAfterHydrate links the
 * loaded models, announces them on the event bus, subscribes to news and starts the requests that
 * bring them up to date. The Knowledge properties let callers wait until such data has come. The
 * counter _player rises at login and at logout, so that asynchronous work can compare it with the
 * number it began with and give up.
 */
using Brisko.Core.QLogger;
using Brisko.EventBus.Interfaces;
using Brisko.ObservableFramework;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Common.Customisation;
using Lexaloo.Common.Events;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>
/// What the player has, and what he could have. The back end alone counts: here is a copy, less the uses that it hasn't
/// heard of yet.
/// </summary>
public sealed partial class EconomyManager
    : InjectableBaseWithModel<EconomyManagerModel>,
        IEconomyManager,
        IWaitingToSend,
        IExvoCustomAttributesProvider,
        IEventSubscriber<GamesFetchedEvent>,
        IEventSubscriber<JudgedLateEvent>
{
    private readonly IEconomyService _service;
    private readonly IAPManager _purchases;
    private readonly UserManager _users;
    private readonly ConfigManager _config;
    private readonly IExvoManager _experiments;
    private readonly IProtoDatabase _rows;
    private readonly LoginManager _login;
    private readonly CustomTilesManager _tiles;
    private readonly AppInfo _appInfo;
    private readonly PlayerPatience _patience;
    private readonly IReadOnlyObservable<bool> _isOnline;
    private readonly Func<IMiniStore?> _store;
    private readonly RepeatedRequest _packages;
    private readonly RepeatedRequest _products;
    private readonly RepeatedRequest _inventory;
    private readonly RepeatedRequest _uses;

    /// <summary>Answers for an earlier player are thrown away.</summary>
    private int _player;

    /// <summary>Until the player has them, nobody is told what he has: it would be nothing, for a moment.</summary>
    private bool _awaitsFirstGifts;

    /// <param name="store">Opens where coins don't suffice.</param>
    public EconomyManager(
        IEconomyService service,
        IAPManager purchases,
        UserManager users,
        ConfigManager config,
        IReadOnlyObservable<bool> isOnline,
        IExvoManager experiments,
        IProtoDatabase rows,
        LoginManager login,
        CustomTilesManager tiles,
        AppInfo appInfo,
        PlayerPatience patience,
        Func<IMiniStore?> store
    )
    {
        (_service, _purchases, _users, _config) = (service, purchases, users, config);
        (_experiments, _rows, _login, _appInfo, _isOnline) = (experiments, rows, login, appInfo, isOnline);
        (_tiles, _patience, _store) = (tiles, patience, store);
        // The requests are made before the Knowledge objects below, which take them as arguments
        // and would otherwise be given null.
        _packages = Own(new RepeatedRequest(isOnline, TryFetchPackages));
        _products = Own(new RepeatedRequest(isOnline, TryFetchCoinProducts));
        _inventory = Own(new RepeatedRequest(isOnline, TryFetchInventory));
        _uses = Own(new RepeatedRequest(isOnline, SendPendingUses));
        // The condition needs both parts: with an inventory version of 5 it is still false as long
        // as the first gifts are awaited.
        HasFetchedInventorySinceColdLaunch = Own(
            new Knowledge(isOnline, () => Model.InventoryVersion > 0 && !_awaitsFirstGifts, _inventory)
        );
        HasFetchedPackages = Own(new Knowledge(isOnline, () => Model.PackageMap.Count > 0, _packages));
        HasFetchedCoinProducts = Own(new Knowledge(isOnline, question: _products));
        experiments.AddAttributeProvider(this);
        Init(users, config, login);
    }

    public int CoinBalance => Model.CoinBalance;

    public IReadOnlyDictionary<string, PackageModel> PackageMap => Model.PackageMap;

    public IReadOnlyDictionary<string, CoinProductModel> CoinProductMap => Model.ProductMap;

    /// <summary>Whether the player's things are as the back end has them now.</summary>
    public Knowledge HasFetchedInventorySinceColdLaunch { get; }

    /// <summary>Whether it is known what there is, and what of it the player has had.</summary>
    public Knowledge HasFetchedPackages { get; }

    /// <returns>False when the player has logged out before they were.</returns>
    public async Task<bool> WhenPackagesKnown()
    {
        // The number is taken before the wait. If it is 3 here and a logout makes it 4 meanwhile,
        // the result is false, and the packages are not those of the player who was asked about.
        var player = _player;
        await HasFetchedPackages.WhenValueIsTrueAsync();
        return player == _player;
    }

    public Knowledge HasFetchedCoinProducts { get; }

    /// <summary>
    /// A lazy query over the live map, run anew at each enumeration. Copy the result before
    /// changing the map in a loop over it.
    /// </summary>
    public IEnumerable<InventoryItemModel> PowerupInventoryItemModels =>
        Model.InventoryItemMap.Values.Where(static item => IsPowerUpProduct(item.ProductIdentifier));

    public IEnumerable<InventoryItemModel> DailyPuzzlePowerupInventoryItemModels =>
        Model.InventoryItemMap.Values.Where(static item => IsProductDailyPuzzlePowerup(item.ProductIdentifier));

    /// <summary>
    /// Looks at the keys alone, so an entry without any uses left counts as well.
    /// </summary>
    public bool HasCollectionTokens =>
        Model.InventoryItemMap.Keys.Any(static id => id.Contains(CollectionsCoinPrefix, StringComparison.Ordinal));

    /// <summary>
    /// Null and empty ids are caught first, because a dictionary lookup with a null key throws. An
    /// unknown id gives null, too.
    /// </summary>
    public PackageModel? GetPackageModel(string? id) =>
        string.IsNullOrEmpty(id) ? null : Model.PackageMap.GetValueOrDefault(id);

    /// <summary>
    /// The day's gift gets a new model at each call, outside ProductMap, so whatever is changed on
    /// it is lost. Other ids are only looked up here; GetOrAddCoinProduct is the one that adds.
    /// </summary>
    public CoinProductModel? GetCoinProductModel(string? id) =>
        string.IsNullOrEmpty(id) ? null
        // Nobody owns the coins of a day's gift as such.
        : id == DailyLoginBonusCoinProductId
            ? new CoinProductModel { ProductIdentifier = id, ClientDefinition = DefinitionOf(id) }
        : Model.ProductMap.GetValueOrDefault(id);

    /// <summary>The player has looked at something that he owns, or could.</summary>
    public void MarkAsSeen(IEnumerable<CoinProductModel> products, CustomizationSection section)
    {
        foreach (var product in products.Where(product => !product.HasBeenSeen(section)))
            product.MarkAsSeen(section);
        // One save for the whole list, after the loop, instead of one for each product.
        Save();
    }

    /// <summary>A product is known from the moment on when somebody shows it.</summary>
    public CoinProductModel GetOrAddCoinProduct(string id)
    {
        // A missing id is added to the live map, so don't call this with unknown ids while
        // enumerating ProductMap. The new entry isn't saved here.
        if (!Model.ProductMap.TryGetValue(id, out var product))
            Model.ProductMap.Add(id, product = new CoinProductModel { ProductIdentifier = id });
        // Looked up again at each call while it is null, so a product that was added before its
        // row was in the database gets its definition later.
        product.ClientDefinition ??= DefinitionOf(id);
        return product;
    }

    public InventoryItemModel? GetInventoryModel(string? id) =>
        string.IsNullOrEmpty(id) ? null : Model.InventoryItemMap.GetValueOrDefault(id);

    /// <summary>0 for what the player doesn't have.</summary>
    public int GetRemainingUses(string? id) => GetInventoryModel(id)?.Uses ?? 0;

    public bool IsAvailableInInventory(string id) => GetRemainingUses(id) > 0;

    /// <summary>Also when he has used all of them.</summary>
    public bool HasProduct(string id) => Model.InventoryItemMap.ContainsKey(id);

    /// <summary>
    /// A refund is an inventory entry of its own, under the product's id with the suffix appended.
    /// Its presence is enough, whatever its uses.
    /// </summary>
    public bool HasBeenRefunded(string id) => HasProduct(id + RefundedProductSuffix);

    /// <returns>None when there is no such package.</returns>
    public PackageModel? SetPackageIsSeen(string? id, bool isSeen)
    {
        if (GetPackageModel(id) is not { } package)
            return null;
        // Only a real change is written, so marking a package with the same value again costs no
        // save.
        if (package.IsSeen != isSeen)
        {
            package.IsSeen = isSeen;
            Save();
        }
        return package;
    }

    /// <summary>
    /// Changes the model without saving it afterwards.
    /// </summary>
    public void UpdatePackageToPurchased(string id) => GetOrAddPackage(id).Purchased = true;

    /// <summary>Whether the player has to wait before he can have the package again.</summary>
    public bool IsPackageOnCooldown(string id) =>
        GetPackageModel(id) is not { } package
        || package.PackageProducts.Any(line =>
            IsProductCooldown(line.ProductIdentifier)
            && GetInventoryModel(line.ProductIdentifier) is { IsExpired: false }
        );

    /// <summary>
    /// The two values are always opposites. C# writes booleans with a capital, so a player without
    /// ads gets "True" for the first and "False" for the second.
    /// </summary>
    public IReadOnlyDictionary<string, string> ProvideAttributes() =>
        new Dictionary<string, string>
        {
            ["request.custom.ads_free_user"] = $"{HasNoAds()}",
            ["request.custom.ads_allowed"] = $"{!HasNoAds()}",
        };

    public void OnEvent(GamesFetchedEvent eventData)
    {
        // The answer that brings the games may carry the player's things, too. Put into an
        // inventory response, they take the same way through HandleNews as an inventory told by
        // the hublet. Without a user in it nothing happens.
        if (eventData.GamesResponse.User is { } told)
            HandleNews(
                new CurrentUserInventoryResponse
                {
                    Coins = told.Coins,
                    InventoryItems = told.InventoryItems,
                    ClaimableItems = told.ClaimableItems,
                    InventoryVersion = told.InventoryVersion,
                }
            );
    }

    protected override void InitializeAfterHydrate()
    {
        // Raised before any request starts, so that what begins below carries the new number.
        _player++;
        // Fills in missing definitions. All these keys exist already, so nothing is added to the
        // map while it is enumerated.
        foreach (var id in Model.ProductMap.Keys)
            GetOrAddCoinProduct(id);
        // Lines with the same product id share one CoinProductModel, the one in ProductMap. This
        // loop goes over PackageMap, so it may add missing products to ProductMap. It has to come
        // before the packages are announced.
        foreach (var line in Model.PackageMap.Values.SelectMany(static package => package.PackageProducts))
            line.Product = GetOrAddCoinProduct(line.ProductIdentifier);

        // What was loaded is announced before the requests begin, so that listeners needn't wait
        // for the back end.
        GameEventBus.Instance.Dispatch(new PackagesUpdatedEvent(Model.PackageMap.Values));
        GameEventBus.Instance.Dispatch(new CoinProductsUpdatedEvent(Model.ProductMap.Values));
        // Nothing was earned or spent, so old and new are equal: 120 loaded coins are told as 120
        // and 120.
        GameEventBus.Instance.Dispatch(new CoinBalanceUpdatedEvent(CoinBalance, CoinBalance));
        // The keys are copied, so the event's list stays the same when the map changes later.
        if (Model.InventoryItemMap.Count > 0)
            GameEventBus.Instance.Dispatch(new InventoryBalanceUpdatedEvent([.. Model.InventoryItemMap.Keys]));

        Events.Add<GamesFetchedEvent>(this);
        Events.Add<InventoryUpdatedHubletEvent>(eventData => HandleNews(eventData.Inventory));
        Events.Add<JudgedLateEvent>(this);
        Events.Add<WarmLaunchedEvent>(() => Begin(_products));
        // Undone by hand in DeInitializeBeforeModelReset. Without that, each further login would
        // add the handler once more.
        _isOnline.Changed += HandleConnection;
        Begin(_products);
        Begin(_uses);
        Begin(_packages);
        FetchCurrentUserInventory(FetchInventoryReason.ColdLaunch);
        // Not awaited, because it waits for the inventory itself, and that may take until there is
        // a connection.
        TrackDay(_player).DoNotAwait(Log<EconomyManager>.Instance);
    }

    protected override void DeInitializeBeforeModelReset()
    {
        // Raised first, so that whatever resumes from here on finds another number and stops.
        _player++;
        _awaitsFirstGifts = false;
        _isOnline.Changed -= HandleConnection;
        // Taken back so that nobody who waits on behalf of the next player is satisfied with what
        // was known of this one.
        HasFetchedInventorySinceColdLaunch.Value = false;
        HasFetchedPackages.Value = false;
        HasFetchedCoinProducts.Value = false;
        _claimedTime.Clear();
        _inProgressInventoryUseRequests.Clear();
        (CurrentNoAdsProducts, IsNoAdsProductsUpdated) = (new HashSet<string>(), NoAdsInfoState.None);
    }

    private static void Begin(RepeatedRequest request) => request.Begin().DoNotAwait(Log<EconomyManager>.Instance);

    private void HandleConnection(object? sender, EventArgs? e)
    {
        // The event comes for both directions; only a connection that is there starts the packages
        // again.
        if (_isOnline.Value)
            Begin(_packages);
    }

    private ProtoCoinProductDefinition? DefinitionOf(string id) =>
        _rows.GetDataByTypeAndId<ProtoCoinProductDefinition>(id);

    private async Task TrackDay(int player)
    {
        // Waits so that the counts come from a current inventory. The player may log out during
        // the wait, hence the check below.
        await HasFetchedInventorySinceColdLaunch.WhenValueIsTrueAsync();
        if (player != _player)
            return;
        EconomyTaxonomy.TrackProfileFrameSession(_users.CurrentUser?.Profile?.ProfileFrameId);
        var now = TimeUtils.ClientDateTime();
        // The frame above is counted at each login, the inventory once per calendar date: logins
        // at 9:00 and 18:00 count it once, logins at 23:50 and 0:10 twice.
        if (Model.LastQTrackCallDate.Date == now.Date)
            return;
        EconomyTaxonomy.TrackStateSessionInventory(this);
        Model.LastQTrackCallDate = now;
        Save();
    }
}
