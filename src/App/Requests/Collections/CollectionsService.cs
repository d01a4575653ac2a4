/*
 * Reads collections and spends their tokens. Unlocking an item and exchanging tokens are handed to
 * MustArrive with a small record that says what was done, CollectionUnlock or TokenExchange;
 * giving tokens up is a plain POST without one.
 */
using System.Globalization;
using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public sealed class CollectionsService(IQSRService service) : HqxClient(service), ICollectionsService
{
    /// <summary>
    /// The invariant culture keeps the hash the same whatever the device's language.
    /// </summary>
    public Task<ServiceClientResult<CollectionsFetchIdsResponse>> FetchCollectionIds(long collectionsSince) =>
        Get<CollectionsFetchIdsResponse>(
            "collection_ids",
            [("collections_since", collectionsSince)],
            hash: collectionsSince.ToString(CultureInfo.InvariantCulture)
        );

    public Task<ServiceClientResult<Dictionary<string, CollectionsFetchDataResponse>>> FetchCollectionData(
        IReadOnlyCollection<int> collectionIds
    )
    {
        // Joined once for both query and hash, in the order given: 3 and 5 make "3,5", while 5 and
        // 3 make a different hash.
        var ids = string.Join(',', collectionIds);
        return Get<Dictionary<string, CollectionsFetchDataResponse>>(
            "users/collections",
            [("collection_ids", ids)],
            hash: ids
        );
    }

    /// <summary>
    /// Mind the order of the two ids: the record takes the collection first, this method the item.
    /// </summary>
    public Task<ServiceClientResult<CollectionsUnlockItemResponse>> UnlockItem(
        string itemIdentifier,
        string collectionId
    ) =>
        Post<CollectionsUnlockItemResponse>(
            "collections/unlock_item",
            new { collection_id = collectionId, item_id = itemIdentifier },
            with: MustArrive(new CollectionUnlock(collectionId, itemIdentifier))
        );

    /// <summary>
    /// The balance is in the request but not in the TokenExchange, so two exchanges that differ
    /// only in balance have equal records. The collection alone is the latestOf key, whatever the
    /// reward.
    /// </summary>
    public Task<ServiceClientResult<LeaderboardRewardResponse>> ExchangeTokens(
        string collectionId,
        CollectionExcessTokensRewardType reward,
        int tokenBalance
    ) =>
        Post<LeaderboardRewardResponse>(
            "collections/convert_tokens",
            new CollectionsExchangeTokensRequest
            {
                CollectionId = collectionId,
                Conversions = [new() { Type = reward, Tokens = tokenBalance }],
            },
            with: MustArrive(new TokenExchange(collectionId, reward), latestOf: collectionId)
        );

    public Task<ServiceClientResult<EmptyResponse>> ExpireTokens(string collectionId) =>
        Post<EmptyResponse>("users/expire_collection_tokens", new { collection_id = collectionId });
}
