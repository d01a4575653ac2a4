using Brisko.Core.Util;

namespace Brisko.Payments.IAP;

public sealed class FetchProductsResult : Result<FetchProductsError>
{
    public FetchProductsResult(
        IReadOnlyList<PurchasableItem> purchasableItems,
        IReadOnlyList<string>? invalidProductIds,
        PurchasableItemsStatus status
    )
    {
        PurchasableItems = purchasableItems;
        InvalidProductIds = invalidProductIds ?? [];
        Status = status;
    }

    public FetchProductsResult(FetchProductsError error, string? message = null, Exception? exception = null)
        : base(new ErrorInfo<FetchProductsError>(error, message, exception: exception)) { }

    public IReadOnlyList<PurchasableItem> PurchasableItems { get; } = [];

    /// <summary>Those that the store doesn't know.</summary>
    public IReadOnlyList<string> InvalidProductIds { get; } = [];

    public PurchasableItemsStatus Status { get; }
}
