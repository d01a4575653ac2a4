/*
 * Registers the three attribution managers and gives ModelRoot short properties for two of them.
 * InstallTrackerManager is built with those two, so they must be in the table when it is made.
 */
using Brisko.Authentication;
using Brisko.Core.Platform;
using Brisko.Metrics.UserAcquisition;
using Brisko.Payments.IAP;
using Lexaloo.App;

namespace Lexaloo.Game;

public static class AttributionManagers
{
    extension(ModelRoot root)
    {
        public UATrackerManager UATrackerManager => root.Get<UATrackerManager>();
        public FirebaseAnalyticsManager FirebaseAnalyticsManager => root.Get<FirebaseAnalyticsManager>();
    }

    /// <summary>
    /// The Firebase service is null here, so FirebaseAnalyticsManager is there to be called but
    /// sends nothing. The age gate comes from Find and may be null, in which case
    /// InstallTrackerManager doesn't wait for one.
    /// </summary>
    public static ManagerTable AddAttribution(this ManagerTable table) =>
        table
            .Add(static root => new UATrackerManager(root.Plenk.Get<UATracker>(), root.Plenk.Get<IAppsFlyerSdk?>()))
            .Add(static root => new FirebaseAnalyticsManager(root.UserManager, service: null))
            .Add(static root => new InstallTrackerManager(
                root.LoginManager,
                root.UserManager,
                root.UATrackerManager,
                root.FirebaseAnalyticsManager,
                root.Plenk.Get<AuthenticationFlowBase>(),
                root.Plenk.Get<InAppPurchaserBase>(),
                root.GamesManager,
                root.DeepLinkManager,
                root.Find<IAgeGateManager>(),
                root.Plenk.Get<IUserService>(),
                root.Plenk.Get<DeviceInfoBase>()
            ));
}
