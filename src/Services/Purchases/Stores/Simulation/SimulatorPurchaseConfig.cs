namespace Brisko.Payments.IAP.Impl;

/// <param name="DropMetadata">Whether the request behind the purchase is forgotten.</param>
/// <param name="DelayDuration">Completes the purchase, but the back end confirms it only after that time.</param>
public sealed record SimulatorPurchaseConfig(
    SimulatorPurchaseStatus Status,
    bool DropMetadata = false,
    TimeSpan? DelayDuration = null
);
