using Brisko.Payments.IAP;
using Brisko.Payments.IAP.Impl;

namespace Lexaloo.Store;

/// <summary>Has whoever tests the game choose how each purchase at the simulated store ends.</summary>
public sealed class SimulatorStoreControllerLXO(Func<DialogManager?> dialogs) : ISimulatorStoreController
{
    public async Task<SimulatorPurchaseConfig> OnPurchase(
        PurchaseRequest request,
        AdditionalPurchaseParams prePurchaseParams
    )
    {
        var choice = SimulatorPurchaseStatus.Cancelled;
        var dialog = dialogs()
            ?.SpawnStandardDialog(
                "SimulatorStoreDialog",
                () => choice = SimulatorPurchaseStatus.Success,
                () => choice = SimulatorPurchaseStatus.Failed
            );
        await dialog.UntilClosed();
        Log<IAPManager>.Info("SIMULATOR STORE RESULT {0}", choice);
        return new SimulatorPurchaseConfig(choice);
    }

    public Task<SimulatorPurchaseConfig> OnUnconsumed(PurchaseRequest request) =>
        Task.FromResult(new SimulatorPurchaseConfig(SimulatorPurchaseStatus.Unknown));
}
