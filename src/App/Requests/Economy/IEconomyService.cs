using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Identifiers;
using Lexaloo.Wire;

namespace Lexaloo.App;

/// <summary>What is sold, and what the player owns.</summary>
public interface IEconomyService
{
    /// <param name="packagesSince">The youngest change that is known.</param>
    Task<ServiceClientResult<List<PackageResponse>>> FetchPackages(long packagesSince);

    Task<ServiceClientResult<FetchActivePackageIdentifiersResponse>> FetchActivePackageIdentifiers();

    /// <returns>By package; those that the player doesn't have are empty.</returns>
    Task<ServiceClientResult<Dictionary<string, string>>> FetchPackagePurchasedInfo(
        IReadOnlyCollection<string>? packageIds = null
    );

    Task<ServiceClientResult<ProtoCoinProductResponse>> FetchProtoCoinProducts(IEnumerable<string> productTypes);

    Task<ServiceClientResult<CurrentUserInventoryResponse>> FetchCurrentUserInventory();

    /// <summary>Buys with coins.</summary>
    Task<ServiceClientResult<PurchasePackageResponse>> CreateCoinTransaction(
        CoinPurchase purchase,
        string encodedTransactionData
    );

    /// <param name="throttleId">A package is granted once under the same one.</param>
    /// <param name="wish">Of the player, who gets it even if the answer is lost.</param>
    /// <param name="isQuiet">He has asked for nothing, and doesn't wait.</param>
    Task<ServiceClientResult<GrantPackageResponse>> GrantPackage(
        string packageId,
        HqxId userId,
        string? throttleId,
        PackageWish? wish = null,
        bool isQuiet = false
    );

    /// <param name="key">The same for a use that may have been sent before.</param>
    Task<ServiceClientResult<UseInventoryItemResponse>> UseInventoryItem(UseInventoryItemParams use, string key);

    /// <returns>By the ids that were claimed.</returns>
    Task<ServiceClientResult<Dictionary<string, List<ClaimableItemResponse>>>> ClaimClaimableInventoryItems(
        IEnumerable<string> itemIds
    );

    Task<ServiceClientResult<CoinBalance>> FetchCoinBalance();

    /// <summary>Claims, and tells how far the player's level has come by it.</summary>
    Task<ServiceClientResult<InventoryItemsExtendedClaimResponse>> ExtendedClaimClaimableInventoryItems(
        IEnumerable<string> itemIds
    );

    /// <summary>Buys with the coins of a club.</summary>
    Task<ServiceClientResult<PurchaseCoinProductResponse>> PurchaseCoinProduct(PurchaseCoinProductRequest parameters);
}
