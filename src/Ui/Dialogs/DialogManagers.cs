using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Ui;

public static class DialogManagers
{
    extension(ModelRoot root)
    {
        public DialogManager DialogManager => root.Get<DialogManager>();
    }

    public static ManagerTable AddDialogs(this ManagerTable table) =>
        table
            .Add(static root => new OutboxUIManager(root.DialogManager))
            .Add(root => new DialogManager(
                root.Plenk.Get<IProtoDatabase>(),
                root.Find<PerformanceManager>(),
                root.DeepLinkManager,
                root.BackButtonManager,
                root.Plenk.Get<PlayerPatience>(),
                root.Find<LoginManager>,
                root.Find<INavigationManager>
            ));
}
