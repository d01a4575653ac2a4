using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Ui;

public static class NavigationManagers
{
    extension(ModelRoot root)
    {
        public SceneProtocol SceneProtocol => root.Get<SceneProtocol>();
        public BackButtonManager BackButtonManager => root.Get<BackButtonManager>();
        public NavigationManager NavigationManager => root.Get<NavigationManager>();
    }

    public static ManagerTable AddNavigation(this ManagerTable table) =>
        table
            .Add(_ => new SceneProtocol())
            .Add(root => new BackButtonManager(root.Find<INavigationManager>))
            .Add(root => new NavigationManager(
                root.Plenk.Get<IProtoDatabase>(),
                root.LoginManager,
                root.UserManager,
                root.ExvoManager,
                new LexaProtoExpressionEvalContext(root.Plenk.Get<AppInfo>(), root.ExvoManager),
                root.SceneProtocol,
                root.DialogManager,
                root.DeepLinkManager,
                root.BackButtonManager,
                root.Find<DLCUICoordinator>
            ));
}
