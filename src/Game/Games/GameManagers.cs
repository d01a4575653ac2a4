/*
 * Registers the managers of games in a ManagerTable and gives ModelRoot properties for three of
 * them. The factories take what they need from the root: the managers of moves, polling and hidden
 * games are built on GamesManager, which is added before them.
 */
using Brisko.ProtoDB;
using Lexaloo.App;

namespace Lexaloo.Game;

public static class GameManagers
{
    extension(ModelRoot root)
    {
        public GamesManager GamesManager => root.Get<GamesManager>();
        public MovesManager MovesManager => root.Get<MovesManager>();
        public FavorableStartingHandsManager FavorableStartingHandsManager => root.Get<FavorableStartingHandsManager>();
    }

    /// <summary>
    /// The filter providers are passed as a function, so root.Managers is searched at each call and
    /// managers added after GamesManager are found too. FavorableStartingHandsManager takes
    /// root.ExvoManager, so the table also needs AddExperiments.
    /// </summary>
    public static ManagerTable AddGames(this ManagerTable table) =>
        table
            .Add(static root => new GamesManager(
                new GamesService(root.Get<Outbox>()),
                root.UserManager,
                root.PlayerStatsManager,
                root.LoginManager,
                root.Plenk.Get<IProtoDatabase>(),
                root.ConfigManager,
                root.Find<IExvoManager>(),
                root.Plenk.Get<AppInfo>(),
                root.IsOnline,
                root.Get<Outbox>(),
                root.RemoteStorageManager,
                root.DeepLinkManager,
                root.NewChance(),
                () => root.Managers.OfType<IGamesListGameFilterProvider>()
            ))
            .Add(static root => new MovesManager(
                root.GamesManager,
                new MoveService(root.Plenk.Get<IQSRService>()),
                root.Find<IEconomyManager>(),
                root.Plenk.Get<IProtoDatabase>(),
                root.NewChance()
            ))
            .Add(static root => new GamePollingManager(
                root.ConfigManager,
                root.GamesManager,
                root.LoginManager,
                root.IsOnline
            ))
            .Add(static root => new HiddenGamesManager(root.RemoteStorageManager, root.GamesManager))
            .Add(static root => new FavorableStartingHandsManager(root.ExvoManager, root.NewChance()));
}
