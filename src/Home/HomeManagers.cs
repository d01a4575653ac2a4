using Lexaloo.Solo;

namespace Lexaloo.Home;

public static class HomeManagers
{
    extension(ModelRoot root)
    {
        public CreateGameScreenCoordinator CreateGameScreenCoordinator => root.Get<CreateGameScreenCoordinator>();
        public PracticePartnersUIManager PracticePartnersUIManager => root.Get<PracticePartnersUIManager>();
        public NuxStartGameDialogUIManager NuxStartGameDialogUIManager => root.Get<NuxStartGameDialogUIManager>();
    }

    public static ManagerTable AddHome(this ManagerTable table) =>
        table
            .Add(static root => new PlayerScreens(root.DialogManager))
            .Add(static root => new MoreGamesHint(root.GamesListManager, root.GamesManager))
            .Add(static root => new CreateGameScreenCoordinator(
                root.ExvoManager,
                root.OpenPracticePartnersManager,
                root.DiscoverManager,
                root.SettingsManager,
                root.Find<SoloChallengeManager>,
                root.Plenk.Get<AppInfo>()
            ))
            .Add(static root => new PracticePartnersUIManager(
                root.PracticePartnersManager,
                root.OpenPracticePartnersManager,
                root.DialogManager,
                root.DeepLinkManager
            ))
            .Add(static root => new NuxStartGameDialogUIManager(
                root.IsOnline,
                root.GamesManager,
                root.DialogManager,
                root.NavigationManager,
                root.DiscoverManager,
                root.OpenPracticePartnersManager,
                root.PlayerStatsManager,
                root.UserManager,
                root.LoginManager,
                root.ExvoManager,
                root.Find<IGameUIManager>
            ));
}
