/*
 * Bundles what StoreFactory hands to a store's constructor, so that stores share one set of
 * services, and builds their transaction factories from it.
 */
using Brisko.Plenk.Services.Track;

namespace Brisko.Payments.IAP.Impl;

/// <summary>What stores work with.</summary>
internal sealed record StoreContext(
    InAppPurchaser Purchaser,
    InAppPurchaseService Service,
    TrackServiceBase TrackService,
    InAppPurchaseSettings Settings,
    PassthroughDataRepository Requests,
    INativePlugins Plugins
)
{
    /// <summary>
    /// Makes a new factory at each call.
    /// </summary>
    public TransactionFactory NewTransactionFactory() => new(Purchaser, Service, TrackService, Settings);
}
