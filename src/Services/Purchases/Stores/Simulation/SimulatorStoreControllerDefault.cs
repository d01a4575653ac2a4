/*
 * Answers both questions with tasks that have already ended: purchases get Success, and the
 * question after the start gets Unknown, for which SimulationStore saves no transaction.
 */
namespace Brisko.Payments.IAP.Impl;

/// <summary>Everything is bought, and nothing was left.</summary>
public sealed class SimulatorStoreControllerDefault : ISimulatorStoreController
{
    public Task<SimulatorPurchaseConfig> OnPurchase(
        PurchaseRequest request,
        AdditionalPurchaseParams prePurchaseParams
    ) => Task.FromResult(new SimulatorPurchaseConfig(SimulatorPurchaseStatus.Success));

    public Task<SimulatorPurchaseConfig> OnUnconsumed(PurchaseRequest request) =>
        Task.FromResult(new SimulatorPurchaseConfig(SimulatorPurchaseStatus.Unknown));
}
