/*
 * Registers how the two wallet managers are built from a ModelRoot, and gives the root a property
 * for each. EconomyManager is handed the IAPManager, so the root must be able to supply that one
 * when the second factory runs.
 */
using Brisko.Payments.IAP;
using Brisko.Plenk.Services.Protection;
using Brisko.ProtoDB;
using Lexaloo.App;

namespace Lexaloo.Game;

public static class WalletManagers
{
    extension(ModelRoot root)
    {
        public IAPManager IAPManager => root.Get<IAPManager>();
        public EconomyManager EconomyManager => root.Get<EconomyManager>();
    }

    /// <summary>
    /// The mini store is passed as the method root.Find, not as its result, so it is looked up when
    /// EconomyManager asks, not when it is built. Returns what Add returns, for chaining.
    /// </summary>
    public static ManagerTable AddWallet(this ManagerTable table) =>
        table
            .Add(static root => new IAPManager(
                root.Plenk.Get<InAppPurchaserBase>(),
                root.Plenk.Get<IAPPurchaseService>(),
                root.Plenk.Get<ServiceClientLexaNetworkAppId>(),
                root.UserManager,
                root.Plenk.Get<ProtectedText>(),
                root.Plenk.Get<AppInfo>(),
                root.Plenk.Get<PlayerPatience>(),
                root.IsOnline,
                root.RemoteStorageManager
            ))
            .Add(static root => new EconomyManager(
                new EconomyService(root.Get<Outbox>()),
                root.IAPManager,
                root.UserManager,
                root.ConfigManager,
                root.IsOnline,
                root.ExvoManager,
                root.Plenk.Get<IProtoDatabase>(),
                root.LoginManager,
                root.CustomTilesManager,
                root.Plenk.Get<AppInfo>(),
                root.Plenk.Get<PlayerPatience>(),
                root.Find<IMiniStore>
            ));
}
