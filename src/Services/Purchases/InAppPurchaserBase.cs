using Brisko.Core.Util;

namespace Brisko.Payments.IAP;

/// <summary>
/// Sells products for money. How a purchase ends is told by the events, never by the task that begins it. A completed one
/// is told again, after a restart too, until it is finished; whoever listens knows it by its transaction.
/// </summary>
public abstract class InAppPurchaserBase : IDisposable
{
    /// <summary>Paid, and confirmed by the back end.</summary>
    public abstract event EventHandler<PurchaseCompleteEventArgs>? PurchaseCompleted;

    public abstract event EventHandler<PurchaseFailedEventArgs>? PurchaseFailed;

    public abstract event EventHandler<PurchaseCanceledEventArgs>? PurchaseCancelled;

    /// <summary>Not paid yet, or not confirmed yet. Whatever becomes of it is told later.</summary>
    public abstract event EventHandler<PurchasePendingEventArgs>? PurchasePending;

    /// <summary>Somebody else must agree first, such as a parent. Comes together with <see cref="PurchasePending"/>.</summary>
    public abstract event EventHandler<PurchasePendingApprovalEventArgs>? PurchasePendingApprovalOccurred;

    /// <summary>Something went wrong and is tried again.</summary>
    public abstract event EventHandler<PurchaseWarningEventArgs>? PurchaseWarningOccurred;

    public abstract event EventHandler<PurchaseRestoredEventArgs>? PurchaseRestored;

    public abstract event EventHandler<CatalogEventArgs>? CatalogUpdated;

    /// <summary>What is sold, in the order of the catalogue. Without prices of the store until it has answered.</summary>
    public abstract IReadOnlyList<PurchasableItem> PurchasableItems { get; }

    public abstract IReadOnlyDictionary<string, PurchasableItem> PurchasableItemsByProductId { get; }

    public abstract IReadOnlyDictionary<string, PurchasableItem> PurchasableItemsByProductCode { get; }

    public abstract PurchasableItemsStatus PurchasableItemsStatus { get; }

    public abstract DateTime CatalogTimestamp { get; }

    /// <summary>By product, as the back end says it; null until it has answered.</summary>
    public abstract IReadOnlyDictionary<string, object?>? SubscriptionIntroductoryPricingEligibility { get; }

    /// <summary>Connects with the store. Attach the handlers first: purchases left from last time are told at once.</summary>
    public abstract Task<Result> Initialize();

    /// <summary>Asks for products and prices now, which else happens every few minutes.</summary>
    public abstract Task<FetchProductsResult> FetchProducts();

    public abstract Task Purchase(PurchaseRequest purchaseRequest);

    /// <summary>Lets the store forget a purchase once the player has what he paid for.</summary>
    /// <param name="transactionId">As <see cref="PurchaseCompleted"/> told it.</param>
    public abstract Task<Result> FinishTransaction(string transactionId);

    /// <summary>Has the store tell of earlier purchases.</summary>
    public abstract void RestorePurchases();

    public abstract void GetSubscriptionIntroductoryPricingEligibility();

    public abstract void Dispose();
}
