/*
 * Turns questions and wishes about packages, coins and the inventory into requests to the game's
 * back end. Fetches go out through Get; what spends, grants or claims goes through Post. Most of
 * those hand MustArrive a small record of the wish, which has to describe the same thing as the
 * body. No state is kept here between calls, so ids, keys and encoded data come from the caller.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Encryption;
using Lexaloo.Common.Identifiers;
using Lexaloo.Wire;

namespace Lexaloo.App;

public sealed class EconomyService(IQSRService service) : HqxClient(service), IEconomyService
{
    /// <summary>
    /// The value is sent even when it is 0.
    /// </summary>
    public Task<ServiceClientResult<List<PackageResponse>>> FetchPackages(long packagesSince) =>
        Get<List<PackageResponse>>("packages/index_v2", [("packages_since", packagesSince)], id: "get_packages_index");

    public Task<ServiceClientResult<FetchActivePackageIdentifiersResponse>> FetchActivePackageIdentifiers() =>
        Get<FetchActivePackageIdentifiersResponse>("packages/active_identifiers");

    /// <summary>
    /// Null and an empty collection are the same here, and both give a null parameter. Two ids "a"
    /// and "b" give "a,b".
    /// </summary>
    public Task<ServiceClientResult<Dictionary<string, string>>> FetchPackagePurchasedInfo(
        IReadOnlyCollection<string>? packageIds = null
    ) =>
        Get<Dictionary<string, string>>(
            "packages/purchased",
            [("package_identifiers", packageIds is { Count: > 0 } ? string.Join(',', packageIds) : null)]
        );

    public Task<ServiceClientResult<ProtoCoinProductResponse>> FetchProtoCoinProducts(
        IEnumerable<string> productTypes
    ) => Get<ProtoCoinProductResponse>("coin_products", [("product_types", string.Join(',', productTypes))]);

    public Task<ServiceClientResult<CurrentUserInventoryResponse>> FetchCurrentUserInventory() =>
        Get<CurrentUserInventoryResponse>("inventory_items");

    /// <summary>
    /// The data is sent as it comes, so the caller encodes it. The purchase itself isn't in the
    /// body, and both must mean the same package.
    /// </summary>
    public Task<ServiceClientResult<PurchasePackageResponse>> CreateCoinTransaction(
        CoinPurchase purchase,
        string encodedTransactionData
    ) =>
        Post<PurchasePackageResponse>(
            "coin_transactions",
            new { data = encodedTransactionData },
            with: MustArrive(purchase)
        );

    public Task<ServiceClientResult<GrantPackageResponse>> GrantPackage(
        string packageId,
        HqxId userId,
        string? throttleId,
        PackageWish? wish = null,
        bool isQuiet = false
    )
    {
        // A dictionary, so that throttle_id can be missing altogether instead of being there as
        // null.
        var grant = new Dictionary<string, object?> { ["package_id"] = packageId, ["user_id"] = userId.ToString() };
        if (throttleId is not null)
            grant.Add("throttle_id", throttleId);
        // Without a wish the grant goes out with Quietly, and isQuiet has no effect. With one,
        // isQuiet is passed on to MustArrive.
        return Post<GrantPackageResponse>(
            "packages/grant",
            new { data = CryptoUtils.EncryptPayload(grant, Settings.GameType) },
            with: wish is null ? Quietly : MustArrive(wish, isQuiet: isQuiet)
        );
    }

    /// <summary>
    /// The caller's key becomes the request's idempotency key, so a repeated use has to bring the
    /// same key and not a new one.
    /// </summary>
    public Task<ServiceClientResult<UseInventoryItemResponse>> UseInventoryItem(
        UseInventoryItemParams use,
        string key
    ) =>
        Post<UseInventoryItemResponse>("inventory_items/use", use, with: request =>
            (request.IdempotencyKey, request.IsQuiet) = (key, true)
        );

    public Task<ServiceClientResult<Dictionary<string, List<ClaimableItemResponse>>>> ClaimClaimableInventoryItems(
        IEnumerable<string> itemIds
    )
    {
        // Joined once, so that a lazy sequence is run through only once and the body, the claim
        // and latestOf hold the same text. Ids "3" and "5" give "3,5", and in another order they
        // give another text.
        var ids = string.Join(',', itemIds);
        return Post<Dictionary<string, List<ClaimableItemResponse>>>(
            "inventory_items/claim",
            new { claimable_ids = ids },
            with: MustArrive(new PrizeClaim(ids), latestOf: ids, isQuiet: true)
        );
    }

    public Task<ServiceClientResult<CoinBalance>> FetchCoinBalance() => Get<CoinBalance>("coin_transactions/balance");

    public Task<ServiceClientResult<InventoryItemsExtendedClaimResponse>> ExtendedClaimClaimableInventoryItems(
        IEnumerable<string> itemIds
    )
    {
        // Joined once for the body and the claim, as above; but the record is a PagesClaim, and no
        // latestOf is given.
        var ids = string.Join(',', itemIds);
        return Post<InventoryItemsExtendedClaimResponse>(
            "inventory_items/extended_claim",
            new { claimable_ids = ids },
            with: MustArrive(new PagesClaim(ids), isQuiet: true)
        );
    }

    /// <summary>
    /// ItemIdentifier must be set by the caller, since the record of the purchase is made from it.
    /// </summary>
    public Task<ServiceClientResult<PurchaseCoinProductResponse>> PurchaseCoinProduct(
        PurchaseCoinProductRequest parameters
    ) =>
        Post<PurchaseCoinProductResponse>(
            "coin_products/purchase",
            parameters,
            with: MustArrive(new ClubPurchase(parameters.ItemIdentifier!))
        );
}
