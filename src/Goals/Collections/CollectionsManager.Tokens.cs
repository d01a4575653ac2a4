/*
 * Turns tokens into something else: an item of the collection, a prize for what is left over, or
 * nothing when they expire. UnlockItem and ExchangeTokens send their request through
 * _economy.Change, with a callback that books a success on the local inventory. Both remember
 * _player before the wait and compare it afterwards, so that a result doesn't reach someone else.
 * GetExcessTokenRewards works out the offers from _prices, which TryFetchPrices loads.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Time;

namespace Lexaloo.Goals;

// What tokens become.
public sealed partial class CollectionsManager
{
    private ExcessTokenRewardsConfigModel _prices = new();

    /// <summary>Pays for something of a collection.</summary>
    public async Task<Verdict> UnlockItem(string itemIdentifier, string collectionId)
    {
        var player = _player;
        // Read before the request, as a fetch may put other item models in place during the wait.
        // An unknown item costs 0.
        var cost = ItemsOf(collectionId).FirstOrDefault(item => item.ProductIdentifier == itemIdentifier)?.Cost ?? 0;
        // The inner Change lets FetchCollectionData notice the unlock and drop an answer that was
        // asked for before it.
        var answer = await _economy.Change(
            () => _fetching.Change(() => _service.UnlockItem(itemIdentifier, collectionId)),
            answer =>
            {
                if (answer.IsSuccessful && GetCollectionModel(collectionId)?.Token is { } token)
                    _economy.TakeUsed(token, cost);
            }
        );
        if (ServiceClientUtils.IsLoggedOutResult(answer))
            return Verdict.Open;
        if (answer is not { IsSuccessful: true, ResponseValue.ItemsUnlocked: { } unlocked })
        {
            CollectionTaxonomy.TrackUnlockItemError(
                collectionId,
                _economy.GetCoinProductModel(itemIdentifier)?.ProductType.Value ?? default,
                itemIdentifier
            );
            Log<CollectionsManager>.Warn("UnlockItem {0}", answer.ErrorInfo);
            // The item may be unlocked all the same, or on another device.
            await Refresh(GetCollectionModel(collectionId));
            // Looked up anew, since the refresh replaces the item models. If the item turns out to
            // be unlocked, the failure is treated as a success; otherwise the verdict of the
            // failed answer stands.
            if (!ItemsOf(collectionId).Any(item => item.ProductIdentifier == itemIdentifier && item.Unlocked))
                return answer.Verdict;
            // The failed answer names no items, so the one that was asked for takes their place in
            // the steps below.
            unlocked = [itemIdentifier];
        }
        else
            foreach (var item in ItemsOf(collectionId))
                if (unlocked.Contains(item.ProductIdentifier) && !item.Unlocked)
                    (item.Unlocked, item.OwnedSince) = (true, TimeUtils.ServerUnix());
        Save();
        // A custom tile also changes the player's tile data, which is fetched without holding up
        // the verdict.
        if (unlocked.Exists(EconomyManager.IsProductCustomTile))
            _tiles.FetchUserData().DoNotAwait(Log<CollectionsManager>.Instance);
        // What was unlocked is saved by now, but another player gets neither the events nor the
        // success.
        if (player != _player)
            return Verdict.Open;
        foreach (var item in unlocked)
            GameEventBus.Instance.Dispatch(new CollectionItemUnlockedEvent(item));
        return Verdict.Taken;
    }

    /// <summary>What all tokens of the collection can become. Coins stand last, and don't go beyond what one can have.</summary>
    public IReadOnlyList<CollectionExcessTokensRewardModel> GetExcessTokenRewards(CollectionModel? collection)
    {
        if (collection?.Token is null)
            return [];
        var tokens = GetCoinBalance(collection);
        var rewards = new List<CollectionExcessTokensRewardModel>();
        Offer(CollectionExcessTokensRewardType.Hindsight);
        Offer(CollectionExcessTokensRewardType.Wordfinder);
        if (_tiles.InProgressTilesets.Any())
            Offer(CollectionExcessTokensRewardType.Paint);
        // Coins are left out only when the purse is full and there is another prize. With a full
        // purse and nothing else on offer they still appear, so the list doesn't stay empty for
        // that reason.
        if (rewards.Count == 0 || _economy.CoinBalance < _economy.GetCoinCap())
            Offer(CollectionExcessTokensRewardType.Coins);
        return rewards;

        // A type without a price list is passed over silently; a list in which no step is found is
        // logged. With 0 tokens the type is still offered, with a quantity of 0, so the player can
        // see what there would be.
        void Offer(CollectionExcessTokensRewardType type)
        {
            if (_prices.ListOf(type) is not { } steps)
                return;
            if (ExcessTokenRewardsConfigModel.SelectRewardThreshold(steps, tokens) is { } step)
                rewards.Add(new(type, tokens == 0 ? 0 : step.Quantity));
            else
                Log<CollectionsManager>.Error("Empty excess tokens reward configuration");
        }
    }

    /// <returns>None for whoever has logged out meanwhile.</returns>
    public async Task<ServiceClientResult<LeaderboardRewardResponse>?> ExchangeTokens(
        CollectionModel collection,
        CollectionExcessTokensRewardType reward
    )
    {
        var player = _player;
        // The whole balance is sent, as an exchange uses up all tokens of the collection.
        var answer = await _economy.Change(
            () => _service.ExchangeTokens(collection.Id, reward, GetCoinBalance(collection)),
            answer =>
            {
                if (answer is { IsSuccessful: true, ResponseValue: { } prize })
                    ShowExchange(collection, prize);
            }
        );
        if (ServiceClientUtils.IsLoggedOutResult(answer))
            return null;
        if (!answer.IsSuccessful)
            // An empty purse says that it came to pass.
            await _economy.FetchCurrentUserInventory();
        // An unsuccessful answer is handed on as it is, so the caller has to look at it; null
        // means only that the player is gone.
        return player == _player ? answer : null;
    }

    /// <summary>Gives up what is left.</summary>
    public async Task ExpireTokens(CollectionModel collection)
    {
        var answer = await _service.ExpireTokens(collection.Id);
        if (!answer.IsSuccessful)
            Log<CollectionsManager>.Warn("ExpireTokens {0}", answer.ErrorInfo);
        // Done after a failure too, so the token count shown is the one the back end holds.
        await _economy.FetchCurrentUserInventory();
    }

    /// <summary>The inventory may be long in coming.</summary>
    private void ShowExchange(CollectionModel collection, LeaderboardRewardResponse prize)
    {
        // Takes away the full balance at once, matching what ExchangeTokens sends, and doesn't
        // wait for the inventory.
        if (collection.Token is { } token)
            _economy.TakeUsed(token, GetCoinBalance(collection));
        // Which tiles it brings is asked for as they show: a style that is whole now would be taken for an old one.
        foreach (var line in prize.Products)
            if (line.ProductIdentifier is { } product && !EconomyManager.IsProductCustomTile(product))
                _economy.AddGranted(product, (uint)line.Quantity);
    }

    /// <summary>
    /// The items with the capstone last. An unknown collection gives an empty sequence, and a
    /// missing capstone is left out.
    /// </summary>
    private IEnumerable<CollectionItemModel> ItemsOf(string collectionId) =>
        GetCollectionModel(collectionId) is { } collection
            ? collection.Items.Append(collection.Capstone).OfType<CollectionItemModel>()
            : [];

    private async Task Refresh(CollectionModel? collection)
    {
        if (collection is null)
            return;
        // Without this FetchDataForSessionIfNecessary would pass over the collection as already
        // fetched.
        collection.SessionDataFetched = false;
        await Task.WhenAll(FetchDataForSessionIfNecessary(collection), _economy.FetchCurrentUserInventory());
    }

    /// <summary>
    /// True means that there is nothing to try again, which also holds when the feature is off or
    /// no address is known.
    /// </summary>
    private async Task<bool> TryFetchPrices()
    {
        if (
            !EnabledExcessTokens
            || Optimization?.GetOrDefaultVariable("excess_tokens_rewards_config_url", "") is not { Length: > 0 } url
        )
            // The experiments come later, and then they say where.
            return true;
        var told = await _documents.SendRequestAndDeserializeResponseAsync<ExcessTokenRewardsConfigModel>(url);
        // A failed request keeps the prices that were there before.
        _prices = told ?? _prices;
        return told is not null;
    }
}
