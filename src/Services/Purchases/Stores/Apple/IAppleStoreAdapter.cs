namespace Brisko.Payments.IAP.Impl;

/// <summary>The App Store as the device reaches it.</summary>
public interface IAppleStoreAdapter
{
    void Initialize(string callbackReceiver, string callbackIds);

    void PostInitialize();

    /// <param name="productIds">Joined by commas.</param>
    void GetProducts(string productIds);

    void Purchase(string productId, string requestId);

    /// <param name="isUserInitiated">Whether the player asked for it.</param>
    void RefreshReceipt(bool isUserInitiated);

    void FinishPurchase(string transactionId);

    /// <returns>A JSON object with the products of which a purchase is under way; null when nobody knows.</returns>
    string? GetInflightPurchases();

    void UnregisterCallbacks();
}
