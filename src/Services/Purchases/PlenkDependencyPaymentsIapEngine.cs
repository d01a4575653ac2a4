using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Track;

namespace Brisko.Payments.IAP.Impl;

/// <summary>The app brings the settings, the plug-ins of the device's stores and the catalogue that it ships with.</summary>
public sealed class PlenkDependencyPaymentsIapEngine
    : Core.Plenk.Dependency<
        PlenkDependencyCoreNet,
        PlenkDependencyCorePlatform,
        PlenkDependencyCoreUtil,
        PlenkDependencyServicesCommon,
        PlenkDependencyServicesTrack
    >
{
    public override void Init(Core.Plenk.Builder plenkBuilder)
    {
        plenkBuilder.SetFactory(kit => new CatalogService(kit.Get<WebClientBase>(), kit.Get<InAppPurchaseSettings>()));
        SetPurchaser(plenkBuilder, static kit => kit.Get<ServiceClientBase>());
    }

    /// <param name="findClient">The way to the purchase back end. An app may have one of its own.</param>
    public static void SetPurchaser(
        Core.Plenk.Builder plenkBuilder,
        Func<Core.Plenk.Initializer, ServiceClientBase> findClient
    )
    {
        plenkBuilder.SetFactory(kit => new InAppPurchaseService(
            findClient(kit),
            kit.Get<InAppPurchaseSettings>(),
            kit.Get<DeviceInfoBase>()
        ));
        plenkBuilder.SetFactory<InAppPurchaserBase>(kit => new InAppPurchaser(
            kit.Get<CatalogService>(),
            kit.Get<InAppPurchaseService>(),
            kit.Get<TrackServiceBase>(),
            kit.Get<InAppPurchaseSettings>(),
            kit.Get<PreferencesBase>(),
            findClient(kit),
            kit.Get<INativePlugins>(),
            kit.Get<InitialCatalog>().Text
        ));
    }
}
