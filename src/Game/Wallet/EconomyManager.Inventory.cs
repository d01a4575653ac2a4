using Brisko.Core.QLogger;
using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;
using Lexaloo.Wire;

namespace Lexaloo.Game;

// What the player has, as the back end tells it.
public sealed partial class EconomyManager
{
    private readonly List<TimedPowerupClaimedEvent> _claimedTime = [];

    /// <summary>Products that keep ads away and haven't ended.</summary>
    public IReadOnlySet<string> CurrentNoAdsProducts { get; private set; } = new HashSet<string>();

    public NoAdsInfoState IsNoAdsProductsUpdated { get; private set; }

    /// <summary>None when there is no limit.</summary>
    private int? CoinCap =>
        _users.CurrentUser?.UserData.ShouldShowCoinCap != false
        && _experiments.GetOptimization(ExvoOptimizations.EconomySources) is { } sources
        && sources.IsOn("coin_cap_enabled")
        && sources.GetOrDefaultVariable("coin_cap_amount", 0) is > 0 and var cap
            ? cap
            : null;

    /// <summary>The back end has told what it was asked for last.</summary>
    public Task WhenInventoryKnown => _inventory.WhenAnswered;

    public bool HasNoAds() => Has(IsProductNoAds);

    public bool HasPermanentNoAds() => Has(IsProductPermanentNoAds);

    /// <summary>The player gets coins for seeing banners although he needn't.</summary>
    public bool HasBannerAdsEnabledForCoins() => HasProduct(EnableBannerAdsForPermanentNoAdsProductId);

    public bool HasNoBannerAds() =>
        !HasBannerAdsEnabledForCoins() && (HasNoAds() || Has(IsProductTemporaryNoBannerAds));

    public int GetCoinCap() => CoinCap ?? int.MaxValue;

    /// <summary>Ends with the first attempt.</summary>
    /// <returns>Whether it has come.</returns>
    public Task<bool> FetchCurrentUserInventory() => _inventory.Begin();

    public void FetchCurrentUserInventory(FetchInventoryReason reason)
    {
        if (!_config.CurrentConfiguration.DisabledFetchInventoryReasons.Contains(reason.GetEnumStringValue()))
            Begin(_inventory);
    }

    /// <summary>Shows at once what the back end gave by another way, until the inventory comes.</summary>
    public void AddGranted(string productIdentifier, uint count)
    {
        _inventory.Outdate();
        Add([(productIdentifier, (int)Math.Min(count, int.MaxValue))]);
        Begin(_inventory);
    }

    /// <summary>Shows at once what the back end took by another way, until the inventory comes.</summary>
    public void TakeUsed(string productIdentifier, int count = 1)
    {
        _inventory.Outdate();
        var item = GetOrAddInventoryItem(productIdentifier);
        item.Uses = Math.Max(0, item.Uses - count);
        Save();
        GameEventBus.Instance.Dispatch(new InventoryBalanceUpdatedEvent([productIdentifier]));
        Begin(_inventory);
    }

    /// <summary>Has the back end give the player something, or use up what he has.</summary>
    /// <param name="apply">Shows the change until the inventory comes.</param>
    public Task<ServiceClientResult<T>> Change<T>(
        Func<Task<ServiceClientResult<T>>> ask,
        Action<ServiceClientResult<T>>? apply = null
    ) =>
        ChangePurse(async () =>
        {
            var answer = await ask();
            apply?.Invoke(answer);
            return answer;
        });

    /// <summary>What the player has may not be told yet. Whoever uses or buys something waits for that.</summary>
    public Task AwaitFirstInventory()
    {
        var known = HasFetchedInventorySinceColdLaunch.WhenNotAwaited();
        if (!known.IsCompleted)
            GameEventBus.Instance.Dispatch(new ChangeUnderWayEvent(known));
        return known;
    }

    /// <param name="quantity">The seconds that the player has won.</param>
    public void HandleTimedPowerupReward(string id, int quantity) => AddGranted(id, (uint)quantity);

    /// <summary>Takes over an inventory that is told by the way, unless the back end has to be asked for it.</summary>
    /// <returns>Whether it shows now.</returns>
    private bool HandleNews(CurrentUserInventoryResponse told)
    {
        if (told.InventoryVersion < Model.InventoryVersion)
            return true;
        if (!_inventory.TakesNews())
            return false;
        HandleInventory(told);
        return true;
    }

    private void HandleInventory(CurrentUserInventoryResponse told)
    {
        if (told.InventoryVersion < Model.InventoryVersion)
            return;
        var hasChanged = told.Coins is { } coins && UpdateCoinBalance(coins);
        hasChanged |= told.ClaimableItems is { } waiting && UpdateClaimables(waiting);
        if (told.InventoryItems is { Count: > 0 } items)
        {
            hasChanged |= UpdateInventoryItems(items);
            UpdateCurrentNoAdsProducts();
            if (!HasFetchedInventorySinceColdLaunch.Value && !_awaitsFirstGifts)
                GiveFirstGifts(_player).DoNotAwait(Log<EconomyManager>.Instance);
        }
        Model.InventoryVersion = told.InventoryVersion ?? Model.InventoryVersion;
        if (hasChanged)
            Save();
        GameEventBus.Instance.Dispatch(new InventoryUpdatedEvent(hasChanged));
        foreach (var claimed in _claimedTime)
            GameEventBus.Instance.Dispatch(claimed);
        _claimedTime.Clear();
    }

    private bool UpdateInventoryItems(Dictionary<string, InventoryItemResponse> told)
    {
        var helpers = _rows.GetDataByType<ProtoPowerupSettings>().Values.Select(static helper => helper.ProductId);
        // A helper that he has none of is known here, and not told.
        var changed = Model
            .InventoryItemMap.Keys.Except(told.Keys)
            .Where(id => Model.InventoryItemMap[id].Uses > 0 || !helpers.Contains(id))
            .ToList();
        foreach (var id in changed)
            Model.InventoryItemMap.Remove(id);
        foreach (var (id, item) in told)
            if (!IsProductCustomTile(id) && GetOrAddInventoryItem(id).Update(item, CountUnsentUses(id)))
                changed.Add(id);
        foreach (var id in helpers.OfType<string>())
            GetOrAddInventoryItem(id);
        if (changed.Count > 0)
            GameEventBus.Instance.Dispatch(new InventoryBalanceUpdatedEvent(changed));
        return changed.Count > 0;
    }

    private InventoryItemModel GetOrAddInventoryItem(string id)
    {
        if (!Model.InventoryItemMap.TryGetValue(id, out var item))
            Model.InventoryItemMap.Add(id, item = new InventoryItemModel(id));
        return item;
    }

    private bool UpdateCoinBalance(int balance)
    {
        var before = Model.CoinBalance;
        if (balance == before)
            return false;
        if (_login.IsGuestUser && balance >= CoinCap)
            LoginTaxonomy.TrackGuestAuthCoinCapLimitReached();
        Model.CoinBalance = balance;
        GameEventBus.Instance.Dispatch(new CoinBalanceUpdatedEvent(before, balance));
        return true;
    }

    private void AddProduct(string id, int count)
    {
        if (IsProductCoinType(id))
            UpdateCoinBalance((int)Math.Min((long)CoinBalance + count, GetCoinCap()));
        else if (IsProductTimedPowerup(id))
        {
            // When it ends, the inventory says.
            _claimedTime.Add(new TimedPowerupClaimedEvent(id, count));
            if (string.IsNullOrEmpty(GetInventoryModel(id)?.Expires))
                GameEventBus.Instance.Dispatch(new TimedPowerupToggleFreshGrantEvent(id, true));
        }
        else if (IsProductCustomTile(id))
            _tiles.ProcessClaimedOrGrantedTile(id, count);
        else if (id != ProductIdTilesetCompleted)
        {
            var item = GetOrAddInventoryItem(id);
            item.Uses = (int)Math.Min((long)item.Uses + count, int.MaxValue);
        }
    }

    private bool Has(Predicate<string> isMeant) =>
        Model.InventoryItemMap.Values.Any(item => isMeant(item.ProductIdentifier) && !item.IsExpired);

    private void UpdateCurrentNoAdsProducts()
    {
        var now = Model
            .InventoryItemMap.Values.Where(static item => IsProductNoAds(item.ProductIdentifier) && !item.IsExpired)
            .Select(static item => item.ProductIdentifier)
            .ToHashSet();
        if (IsNoAdsProductsUpdated != NoAdsInfoState.None && now.IsSubsetOf(CurrentNoAdsProducts))
        {
            IsNoAdsProductsUpdated = NoAdsInfoState.Same;
            return;
        }
        (CurrentNoAdsProducts, IsNoAdsProductsUpdated) = (now, NoAdsInfoState.New);
    }

    private async Task<Action?> TryFetchInventory()
    {
        await WhenInitialized;
        await _users.WhenCurrentUser;
        var answer = await _service.FetchCurrentUserInventory();
        if (answer.IsSuccessful)
            return () =>
            {
                if (answer.ResponseValue is { } told)
                    HandleInventory(told);
            };
        Log<EconomyManager>.Error("Error while FetchCurrentUserInventory {0}", answer.ErrorInfo);
        return null;
    }
}
