using Brisko.Core.Util;

namespace Brisko.Payments.IAP.Impl;

/// <summary>A purchase that a store hasn't answered yet.</summary>
internal sealed class StorePurchase(PurchaseRequest request)
{
    private readonly TaskCompletionSource<Result> _end = new();

    public string RequestId { get; } = request.RequestId;

    public string ProductId { get; } = request.ProductId;

    public bool IsSubscription { get; } = request.PurchasableItem?.Subscription == true;

    public bool IsSent { get; set; }

    /// <summary>Ends with the store's answer, whatever it is.</summary>
    public Task<Result> WhenEnded => _end.Task;

    public void End() => _end.TrySetResult(Result.Success());
}
