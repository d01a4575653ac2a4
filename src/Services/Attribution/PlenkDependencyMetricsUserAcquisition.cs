using Brisko.Core;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Metrics.Analytics;
using Brisko.Payments.IAP;
using Brisko.Payments.IAP.Impl;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.EXVO;
using Brisko.Plenk.Services.Log;
using Brisko.Plenk.Services.Track;

namespace Brisko.Metrics.UserAcquisition;

/// <summary>
/// Follows the app's life, logins and purchases by itself. An app with the library of <see cref="IAppsFlyerSdk"/> registers
/// it together with its <see cref="AppsFlyerSettings"/>.
/// </summary>
public sealed class PlenkDependencyMetricsUserAcquisition
    : Core.Plenk.Dependency<
        PlenkDependencyMetricsAnalytics,
        PlenkDependencyPaymentsIapEngine,
        PlenkDependencyServicesExvo
    >
{
    public override void Init(Core.Plenk.Builder plenkBuilder)
    {
        plenkBuilder.SetFactory(kit => new UALogger(
            new UARemoteConfigProvider(
                kit.Get<EXVOServiceBase>(),
                kit.Get<DeviceInfoBase>(),
                kit.Get<PlenkSettings>().AppVersion
            ),
            kit.Get<LogServiceBase>(),
            kit.Get<DeviceInfoBase>(),
            kit.Get<PlenkSettings>().AppVersion
        ));
        plenkBuilder.SetFactory<IAppsFlyerSdk?>(_ => null);
        plenkBuilder.SetFactory(kit =>
        {
            var app = kit.Get<PlenkSettings>();
            return new AppsFlyerSettings("", "", app.NetworkAppId, app.AppVersion);
        });
        plenkBuilder.SetFactory(MakeStrategies);
        plenkBuilder.SetFactory(kit => new UATracker(
            kit.Get<PreferencesBase>(),
            new UATrackerSettings(kit.Get<PlenkSettings>().AppVersion),
            new MMPToggleConfigAdapter(kit.Get<EXVOServiceBase>()),
            kit.Get<TrackerStrategyBase[]>(),
            kit.Get<UALogger>()
        ));
        plenkBuilder.AddDecorator<UATracker>(Follow);
    }

    private static TrackerStrategyBase[] MakeStrategies(Core.Plenk.Initializer kit) =>
        kit.Get<IAppsFlyerSdk?>() is { } sdk
            ?
            [
                new AppsFlyerTrackerStrategy(
                    new AppsFlyerWrapper(
                        sdk,
                        new UAComplianceRemoteConfigProvider(kit.Get<EXVOServiceBase>()),
                        kit.Get<UALogger>()
                    ),
                    kit.Get<AppsFlyerSettings>(),
                    kit.Get<TrackServiceBase>(),
                    kit.Get<ServiceClientBase>(),
                    kit.Get<DeviceInfoBase>(),
                    kit.Get<UALogger>()
                ),
            ]
            : [];

    private static UATracker Follow(Core.Plenk.Initializer kit, UATracker tracker)
    {
        var client = kit.Get<ServiceClientBase>();
        client.Ready += Begin;
        kit.Get<IApplicationLifecycleConsumer>().Paused += isPaused =>
        {
            if (!isPaused)
                tracker.OnApplicationResumed();
        };
        kit.Get<AnalyticsService>().UserAuthenticated += () => tracker.TrackLogin();
        kit.Get<InAppPurchaserBase>().PurchaseCompleted += (_, purchase) => TrackPurchase(tracker, purchase);
        return tracker;

        void Begin(object? sender, EventArgs e)
        {
            client.Ready -= Begin;
            tracker.StartTrackingSession();
        }
    }

    /// <summary>A purchase in no currency is told in dollars.</summary>
    private static void TrackPurchase(UATracker tracker, PurchaseCompleteEventArgs purchase)
    {
        if (purchase.PurchaseRequestInfo?.PurchasableItem is not { } item)
            return;
        var isUnknown = string.Equals(item.Currency, "XXX", StringComparison.OrdinalIgnoreCase);
        tracker.TrackPurchase(
            isUnknown ? "USD" : item.Currency,
            (double)(isUnknown ? item.CatalogInfo.UsdAmount : item.PriceAmount),
            new TransactionInfo(
                purchase.TransactionId,
                purchase.ReceiptData,
                purchase.GooglePlay?.Signature ?? "",
                purchase.ProductId
            )
        );
    }
}
