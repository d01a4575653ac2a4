using Lexaloo.Simulation.Words;

namespace Lexaloo.Board;

public static class BoardManagers
{
    extension(ModelRoot root)
    {
        public GameUIManager GameUIManager => root.Get<GameUIManager>();
        public CelebratoryMomentsManager CelebratoryMomentsManager => root.Get<CelebratoryMomentsManager>();
        public StickersUIManager StickersUIManager => root.Get<StickersUIManager>();
        public NuxUIManager NuxUIManager => root.Get<NuxUIManager>();
        public BlockerTilesUIManager BlockerTilesUIManager => root.Get<BlockerTilesUIManager>();
        public FastPlayUIManager FastPlayUIManager => root.Get<FastPlayUIManager>();
    }

    public static ManagerTable AddBoard(this ManagerTable table) =>
        table
            .Add(static _ => new DictionaryFolder(
                ContentFolders.All.Select(static root => Path.Combine(root, "dictionaries")).First(Directory.Exists)
            ))
            .Add(static root => new GameUIManager(
                root.GamesManager,
                root.MovesManager,
                root.GameboardManager,
                root.DialogManager,
                root.NavigationManager,
                root.LoginManager,
                root.FavorableStartingHandsManager,
                root.DeepLinkManager,
                root.UserManager,
                () => root.Find<IPlayerScreens>(),
                () => root.Find<ICelebrityPartners>(),
                root.PracticePartnersManager,
                root.OpenPracticePartnersManager
            ))
            .Add(static _ => new BlockerTilesUIManager())
            .Add(static root => new CelebratoryMomentsManager(
                root.Plenk.Get<IProtoDatabase>(),
                root.ExvoManager,
                root.GamesManager
            ))
            .Add(static root => new StickersUIManager(root.NavigationManager, root.StickersManager))
            .Add(static root => new NuxUIManager(root.GameboardManager, root.GamesManager))
            .Add(static root => new FastPlayUIManager(root.GameboardManager, root.DialogManager, root.ConfigManager))
            .AddHelpers();
}
