/*
 * Picks the store class by Settings.Store and builds it with the given context.
 * NotSupportedException is the sign to fall back to the simulated store.
 */
using Brisko.Core.QLogger;

namespace Brisko.Payments.IAP.Impl;

internal static class StoreFactory
{
    /// <summary>The store of the settings; a simulated one when this device has no such store.</summary>
    public static StoreBase Create(StoreContext context)
    {
        try
        {
            // The constructors run inside the try as well, so one that throws
            // NotSupportedException also leads to the simulated store; other exceptions reach the
            // caller.
            return context.Settings.Store switch
            {
                Store.GooglePlay => new GooglePlayStore(context),
                Store.Amazon => new AmazonStore(context),
                Store.Apple => new AppleStore(context, "ios"),
                Store.AppleMac => new AppleStore(context, "mac"),
                Store.Microsoft or Store.Simulator => new SimulationStore(context),
                var store => throw new NotSupportedException($"Unsupported store {store}"),
            };
        }
        catch (NotSupportedException e)
        {
            Log<InAppPurchaser>.Error(e, "There is no such store here, returning SimulationStore");
            return new SimulationStore(context);
        }
    }
}
