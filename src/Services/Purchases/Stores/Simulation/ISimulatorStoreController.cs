namespace Brisko.Payments.IAP.Impl;

/// <summary>Decides how purchases at the simulated store end.</summary>
public interface ISimulatorStoreController
{
    Task<SimulatorPurchaseConfig> OnPurchase(PurchaseRequest request, AdditionalPurchaseParams prePurchaseParams);

    /// <summary>Asked once after the start, for a purchase left from last time.</summary>
    Task<SimulatorPurchaseConfig> OnUnconsumed(PurchaseRequest request);
}
