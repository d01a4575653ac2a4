namespace Brisko.Payments.IAP.Impl;

internal enum SKPaymentTransactionState
{
    Purchasing = 0,
    Purchased = 1,
    Failed = 2,
    Restored = 3,

    /// <summary>A parent must agree.</summary>
    Deferred = 4,
}
