using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Payments.IAP;

/// <summary>One purchase that the app asks for. However often it is sent, it buys once.</summary>
/// <param name="metadata">Comes back with the events.</param>
public sealed class PurchaseRequest(string productId, IDictionary<string, object?>? metadata = null)
{
    public PurchaseRequest(PurchasableItem purchasableItem, IDictionary<string, object?>? metadata = null)
        : this(purchasableItem.ProductId, metadata) => PurchasableItem = purchasableItem;

    public string RequestId { get; } = Guid.NewGuid().ToString();

    public string ProductId { get; } = productId;

    /// <summary>Found in the catalogue when the app names none.</summary>
    public PurchasableItem? PurchasableItem { get; internal set; }

    /// <summary>Whether the app still sells it so. It is asked for beside the other checks, and the store opens after it.</summary>
    public Task<bool> IsOffered { get; init; } = Task.FromResult(true);

    public IReadOnlyDictionary<string, object?> ReadOnlyMetadata { get; } =
        CollectionsUtil.AsReadOnly(metadata ?? new Dictionary<string, object?>());

    public DateTime StartTime { get; } = TimeUtil.CurrentDateTime();

    public override string ToString() =>
        $"[RequestId={RequestId}, PurchasableItem={PurchasableItem}, ProductId={ProductId}, StartTime={StartTime:o}, Metadata={PrintUtil.ConvertToString(ReadOnlyMetadata)}]";
}
