using System.Security.Cryptography;
using Brisko.ProtoDB;
using Lexaloo.App;

namespace Lexaloo.Game;

public static class GameManagers
{
    extension(ModelRoot root)
    {
        public GamesManager GamesManager => root.Get<GamesManager>();
    }

    public static ManagerTable AddGames(this ManagerTable table) =>
        table.Add(static root => new GamesManager(
            root.Plenk.Get<IGamesService>(),
            root.UserManager,
            root.PlayerStatsManager,
            root.LoginManager,
            root.Plenk.Get<IProtoDatabase>(),
            root.ConfigManager,
            root.Find<IExvoManager>(),
            root.Plenk.Get<AppInfo>(),
            root.IsOnline,
            root.DeepLinkManager,
            new Random(RandomNumberGenerator.GetInt32(int.MaxValue))
        ));
}
