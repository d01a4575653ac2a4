using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public interface ICollectionsService
{
    /// <param name="collectionsSince">In seconds of Unix time; 0 asks for all.</param>
    Task<ServiceClientResult<CollectionsFetchIdsResponse>> FetchCollectionIds(long collectionsSince);

    /// <returns>By their ids.</returns>
    Task<ServiceClientResult<Dictionary<string, CollectionsFetchDataResponse>>> FetchCollectionData(
        IReadOnlyCollection<int> collectionIds
    );

    Task<ServiceClientResult<CollectionsUnlockItemResponse>> UnlockItem(string itemIdentifier, string collectionId);

    /// <summary>Makes all left-over tokens of a collection one prize.</summary>
    Task<ServiceClientResult<LeaderboardRewardResponse>> ExchangeTokens(
        string collectionId,
        CollectionExcessTokensRewardType reward,
        int tokenBalance
    );

    /// <summary>Gives them up.</summary>
    Task<ServiceClientResult<EmptyResponse>> ExpireTokens(string collectionId);
}
