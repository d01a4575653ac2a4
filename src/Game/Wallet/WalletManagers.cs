using Brisko.ProtoDB;
using Lexaloo.App;

namespace Lexaloo.Game;

public static class WalletManagers
{
    extension(ModelRoot root)
    {
        public EconomyManager EconomyManager => root.Get<EconomyManager>();
    }

    public static ManagerTable AddWallet(this ManagerTable table) =>
        table.Add(static root => new EconomyManager(
            root.Plenk.Get<IEconomyService>(),
            root.UserManager,
            root.ConfigManager,
            root.IsOnline,
            root.ExvoManager,
            root.Plenk.Get<IProtoDatabase>(),
            root.LoginManager,
            root.Plenk.Get<AppInfo>()
        ));
}
