/*
 * Loads collections from the back end in two steps, first the ids and then the data.
 * TryFetchCollections removes what is no longer named and passes the ids to FetchCollectionData,
 * which drops an answer that a change has overtaken and gives a good one to TakeOver. TakeOver
 * fills the models through Update and Validate, keeps those without errors, saves and tells the
 * subscribers. FetchDataForSessionIfNecessary enters at the second step. The stored time of the
 * last update links one round to the next, as it is sent along with the request for ids.
 */
using Lexaloo.Common.Json;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Time;
using Newtonsoft.Json;

namespace Lexaloo.Goals;

// What the back end tells of collections.
public sealed partial class CollectionsManager
{
    private long _lastFetch;

    /// <summary>The back end has collections that this game can't show yet.</summary>
    private bool _hasLeftOut;

    /// <summary>Asks which collections there are, unless that was done a short while ago. Ends with the answer.</summary>
    public Task FetchCollections(bool force)
    {
        if (!CollectionsEnabled)
            return Task.CompletedTask;
        var now = TimeUtils.ServerUnix();
        var freshness = _config.CurrentConfiguration.CollectionIdsDataFreshnessIntervalInSec;
        // Too early for another request, so the caller gets the task of the fetching that was
        // begun before.
        if (!force && !TimeUtils.IsLongAgo(_lastFetch, freshness, now))
            return _fetching.WhenAnswered;
        // Set when the fetch begins, not when it is answered, so calls that follow during the wait
        // don't start another.
        _lastFetch = now;
        return _fetching.Begin();
    }

    /// <summary>Other devices may have unlocked something since the player was last here.</summary>
    public async Task FetchDataForSessionIfNecessary(params IEnumerable<CollectionModel> collections)
    {
        // The back end takes numbers, so ids that aren't numbers are passed over. Update sets
        // SessionDataFetched, which keeps a collection from being asked for twice.
        int[] ids =
        [
            .. from collection in collections
            where !collection.SessionDataFetched && int.TryParse(collection.Id, out _)
            select int.Parse(collection.Id, null),
        ];
        if (ids.Length > 0)
            await FetchCollectionData(ids);
    }

    private async Task<bool> TryFetchCollections()
    {
        // The first time nobody knows the tokens.
        if (!_economy.CoinProductMap.Keys.Any(IsToken))
            await _economy.HasFetchedCoinProducts.WhenValueIsTrueAsync();
        // Without any collections 0 is sent, not the stored time, which would speak of data that
        // isn't there.
        var answer = await _service.FetchCollectionIds(
            Model.Collections.Count == 0 ? 0 : Model.CollectionsLastUpdatedInSecs
        );
        if (!answer.IsSuccessful)
        {
            Log<CollectionsManager>.Error("FetchCollectionIds {0}", answer.ErrorInfo);
            return false;
        }
        // An empty answer is a success and leaves the known collections as they are. Only the time
        // moves on.
        if (answer.ResponseValue?.CollectionIds is not { Count: > 0 } ids)
        {
            Model.CollectionsLastUpdatedInSecs = TimeUtils.ServerUnix();
            Save();
            AreKnown.Value = true;
            return true;
        }
        // A list with ids is taken as complete: with 3, 5 and 8 known and 5, 8 and 9 told, 3 goes.
        // The copy is needed because removing changes the dictionary that is being walked through.
        foreach (var id in Model.Collections.Keys.Except(ids.Select(static id => $"{id}")).ToList())
            Model.Collections.Remove(id);
        return await FetchCollectionData(ids);
    }

    private async Task<bool> FetchCollectionData(IReadOnlyCollection<int> ids)
    {
        // Has to be read before the request goes out. Read later, it would miss an unlock made
        // during the wait, and the old answer would lock the item again.
        var changes = _fetching.Changes;
        var answer = await _service.FetchCollectionData(ids);
        // What was unlocked meanwhile may be missing in it.
        if (_fetching.HasChangedSince(changes))
            return false;
        if (answer is not { IsSuccessful: true, ResponseValue: { } told })
        {
            Log<CollectionsManager>.Error("FetchCollectionDataForIds {0}", answer.ErrorInfo);
            return false;
        }
        TakeOver(told);
        return true;
    }

    private static bool IsToken(string product) =>
        product.StartsWith($"{EconomyManager.CollectionsCoinPrefix}_", StringComparison.Ordinal);

    private void TakeOver(Dictionary<string, CollectionsFetchDataResponse> told)
    {
        var updated = new List<CollectionModel>();
        _hasLeftOut = false;
        foreach (var (id, response) in told)
        {
            // A known model is filled anew and not replaced, so whoever holds it, such as an
            // inventory cell, sees the new data.
            var known = GetCollectionModel(id);
            var collection = known ?? new CollectionModel { Id = id };
            var error = Update(collection, response, out var isForLaterVersion);
            if (error == CollectionValidationError.NoError && !isForLaterVersion)
            {
                // What was complete from the start isn't celebrated.
                if (known is null)
                    collection.HasSeenCapstoneUnlockAnimation = collection.IsCapstoneUnlocked;
                Model.Collections[id] = collection;
                updated.Add(collection);
                continue;
            }
            // A collection for a later version goes without a warning, even if it has errors too,
            // and doesn't hold back the time below. One with errors alone does.
            Model.Collections.Remove(id);
            if (isForLaterVersion)
                continue;
            _hasLeftOut = true;
            Log<CollectionsManager>.Warn("The collection {0} is left out: {1}", id, error);
        }
        // What was left out is asked for again.
        if (!_hasLeftOut)
            Model.CollectionsLastUpdatedInSecs = TimeUtils.ServerUnix();
        Save();
        AwaitEnd();
        // Comes after the models are in place and saved, so subscribers read the new state. It
        // names only the collections that were kept.
        GameEventBus.Instance.Dispatch(new CollectionsDataUpdatedEvent(updated));
        AreKnown.Value = true;
    }

    /// <summary>
    /// Writes the answer into the model and returns what is wrong with it. After a parse error the
    /// times, coins and items keep their former values, as both texts are read before these are
    /// set.
    /// </summary>
    private CollectionValidationError Update(
        CollectionModel collection,
        CollectionsFetchDataResponse told,
        out bool isForLaterVersion
    )
    {
        isForLaterVersion = false;
        try
        {
            // The minimum is looked up by bundle name; without an entry there is none. With 2.5
            // needed, version 2.4 makes the collection one for later.
            collection.ClientConfigs = Read<CollectionClientConfig>(told.ClientConfigs) ?? new();
            isForLaterVersion =
                Read<Dictionary<string, float>>(told.MinVersions)?.TryGetValue(_app.BundleName, out var needed) is true
                && float.TryParse(
                    _app.BundleVersion,
                    System.Globalization.CultureInfo.InvariantCulture,
                    out var version
                )
                && version < needed;
        }
        catch (JsonException error)
        {
            Log<CollectionsManager>.Error(error, "The collection {0} can't be read", collection.Id);
            return CollectionValidationError.DataParseError;
        }
        (collection.StartedAtTimestamp, collection.ExpiryAtTimestamp) = (told.StartedAt, told.ExpiryAt);
        collection.CollectionCoins = [.. (told.CollectionCoins ?? []).Keys];
        collection.Items = [.. ReadItems(collection.Id, told.Items)];
        // The capstone comes in a dictionary like the items, but only its first entry counts. None
        // gives null, which Validate reports.
        collection.Capstone = ReadItems(collection.Id, told.Capstone).FirstOrDefault();
        collection.SessionDataFetched = true;
        return Validate(collection);
    }

    private static T? Read<T>(string? json) =>
        json is null ? default : JsonConvert.DeserializeObject<T>(json, LexaJsonSerializer.Settings);

    /// <summary>
    /// Nothing told gives no items. The cost is the first entry of its dictionary, product and
    /// amount; without an entry there is no cost model.
    /// </summary>
    private static IEnumerable<CollectionItemModel> ReadItems(
        string collectionId,
        Dictionary<string, CollectionItemCoinProductResponse>? told
    ) =>
        from item in told ?? []
        select new CollectionItemModel
        {
            CollectionsId = collectionId,
            ProductIdentifier = item.Key,
            ProductType = item.Value.ProductType ?? default,
            Unlocked = item.Value.Unlocked,
            OwnedSince = item.Value.OwnedSince,
            CostModel = item.Value.Cost is { Count: > 0 } cost ? new(cost.First().Key, cost.First().Value) : null,
        };

    /// <summary>A single thing that this game doesn't know hides all.</summary>
    private CollectionValidationError Validate(CollectionModel collection)
    {
        // The errors are flags and add up, so the warning names them all: no items (32) and no
        // capstone (2) give 34.
        var error = CollectionValidationError.NoError;
        if (collection.Items.Count == 0)
            error |= CollectionValidationError.MissingItems;
        if (collection.Capstone is null)
            error |= CollectionValidationError.MissingCapstone;
        if (collection.Token is null)
            error |= CollectionValidationError.MissingCollectionCoin;
        if (collection.CollectionCoins.Exists(token => _economy.GetCoinProductModel(token) is null))
            error |= CollectionValidationError.MissingItemCoinProduct;
        // The capstone is held to the same rules as the items. A missing one is dropped by OfType,
        // having been noted above.
        foreach (var item in collection.Items.Append(collection.Capstone).OfType<CollectionItemModel>())
        {
            // Catches numbers that the enumeration doesn't have as well as the value that stands
            // for an invalid type.
            if (!Enum.IsDefined(item.ProductType) || item.ProductType == CoinProductType.Invalid)
                error |= CollectionValidationError.MissingItemProductType;
            if (_economy.GetOrAddCoinProduct(item.ProductIdentifier).ClientDefinition is null)
                error |= CollectionValidationError.MissingItemCoinProduct;
        }
        return error;
    }
}
