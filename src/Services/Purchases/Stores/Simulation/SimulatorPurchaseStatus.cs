namespace Brisko.Payments.IAP.Impl;

public enum SimulatorPurchaseStatus
{
    Success = 0,
    Failed = 1,
    Cancelled = 2,
    PurchaseWarning = 3,
    PurchasePendingApproval = 4,

    /// <summary>Nobody ever hears of it.</summary>
    Unknown = 5,
}
