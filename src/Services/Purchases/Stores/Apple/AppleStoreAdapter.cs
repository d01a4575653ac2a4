/*
 * Does nothing and answers nothing, so a product fetch through it ends only by its timeout, and
 * GetInflightPurchases returns null because nobody knows what is under way.
 */
namespace Brisko.Payments.IAP.Impl;

/// <summary>Where there is no App Store.</summary>
public sealed class AppleStoreAdapter : IAppleStoreAdapter
{
    public void Initialize(string callbackReceiver, string callbackIds) { }

    public void PostInitialize() { }

    public void GetProducts(string productIds) { }

    public void Purchase(string productId, string requestId) { }

    public void RefreshReceipt(bool isUserInitiated) { }

    public void FinishPurchase(string transactionId) { }

    public string? GetInflightPurchases() => null;

    public void UnregisterCallbacks() { }
}
