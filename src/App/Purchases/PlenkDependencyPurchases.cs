using Brisko.Core;
using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Payments.IAP;
using Brisko.Payments.IAP.Impl;
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Tasks;

namespace Lexaloo.App;

/// <summary>The purchase kit as the game uses it: with its own session, and the catalogue that is made of the rows.</summary>
public sealed class PlenkDependencyPurchases
    : Plenk.Dependency<PlenkDependencyPaymentsIapEngine, PlenkDependencyRequests>
{
    public override void Init(Plenk.Builder plenkBuilder)
    {
        plenkBuilder.SetFactory(kit => new ServiceClientLexaNetworkAppId(
            kit.Get<WebClientBase>(),
            kit.Get<ServicesSettings>(),
            kit.Get<DeviceInfoBase>()
        ));
        plenkBuilder.SetFactory(kit => new IAPPurchaseService(
            kit.Get<IQSRService>(),
            kit.Get<ServiceClientBase>(),
            kit.Get<ServiceClientLexaNetworkAppId>()
        ));
        plenkBuilder.SetFactory(kit =>
            SettingsOf(
                kit.Get<AppInfo>(),
                kit.Get<ServicesSettings>(),
                kit.Get<DeviceInfoBase>(),
                kit.Get<ThreadDispatcherBase>()
            )
        );
        plenkBuilder.SetFactory(kit => ReadCatalog(kit.Get<IShippedFiles>()));
        // For all that is asked in that session, also by the device's store.
        plenkBuilder.SetFactory(static kit => new RenewedLoginClient(
            kit.Get<ServiceClientLexaNetworkAppId>(),
            // Whoever buys sees to it that the session is good for a while.
            static () => Task.CompletedTask,
            kit.Get<ITaskDelayProvider>()
        ));
        PlenkDependencyPaymentsIapEngine.SetPurchaser(plenkBuilder, static kit => kit.Get<RenewedLoginClient>());
    }

    private static InAppPurchaseSettings SettingsOf(
        AppInfo app,
        ServicesSettings services,
        DeviceInfoBase device,
        ThreadDispatcherBase mainThread
    ) =>
        new()
        {
            Platform = device.Platform,
            AndroidStoreOverride = AndroidStore.GooglePlay,
            CatalogHost = services.BriskoServiceUrl,
            ClientSharedKey = app.PurchaseSharedKey,
            GameVersion = app.BuildFullVersion,
            BriskoAppId = services.BriskoAppId,
            Folder = device.PersistentDataPath,
            InitializeInAppPurchaserOnConstruct = false,
            ThreadDispatcher = mainThread,
            // Who shuts the lid as he buys loses the first answer.
            OpenPurchaseRetries = new(1, TimeSpan.FromSeconds(2), 2, TimeSpan.FromSeconds(2)),
        };

    private static InitialCatalog ReadCatalog(IShippedFiles files)
    {
        using var file = files.Open(ShippedFiles.PurchaseCatalog);
        return new InitialCatalog(file == null ? null : new StreamReader(file).ReadToEnd());
    }
}
