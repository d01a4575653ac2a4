using Brisko.Core.Util;

namespace Brisko.Payments.IAP.Impl;

/// <summary>
/// A store on the player's device. What becomes of purchases it hands to <see cref="TransactionFactory"/>; its tasks only
/// tell that a step is over.
/// </summary>
public abstract class StoreBase(TransactionFactory transactionFactory) : IDisposable
{
    public TransactionFactory TransactionFactory { get; } = transactionFactory;

    /// <summary>Whether the store can tell of which products a purchase is under way.</summary>
    public virtual bool CanAccessInflightPurchases => false;

    public abstract Task<Result> Initialize();

    /// <summary>Once after the store has been reached.</summary>
    public abstract void PostInitialize();

    /// <summary>What the store tells of the products: names and prices.</summary>
    public abstract Task<FetchStoreProductsResult> FetchStoreProducts(IReadOnlyList<string> productIds);

    public abstract Task<Result> Purchase(PurchaseRequest purchaseRequest, AdditionalPurchaseParams prePurchaseParams);

    /// <summary>The player has what he paid for.</summary>
    public abstract Task<Result> FinishPurchase(TransactionData transaction);

    public virtual void RestorePurchases() { }

    public virtual bool IsPurchaseInflight(string productId) => false;

    /// <summary>Forgets the requests of which nothing will come any more.</summary>
    public virtual void PruneNonInflightPassthroughData() { }

    public abstract void Dispose();
}
