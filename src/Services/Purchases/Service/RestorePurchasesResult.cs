/*
 * Carries either the purchases that a restore brought back or the error that stopped it, then with
 * an empty list.
 */
using Brisko.Core.Util;

namespace Brisko.Payments.IAP.Impl;

public sealed class RestorePurchasesResult : Result
{
    public RestorePurchasesResult(IReadOnlyList<PurchaseRestored> restoredPurchases) =>
        RestoredPurchases = restoredPurchases;

    public RestorePurchasesResult(ErrorInfo error)
        : base(error) { }

    public IReadOnlyList<PurchaseRestored> RestoredPurchases { get; } = [];
}
