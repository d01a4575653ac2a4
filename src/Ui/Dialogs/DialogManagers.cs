using Brisko.ProtoDB;
using Lexaloo.App;

namespace Lexaloo.Ui;

public static class DialogManagers
{
    extension(ModelRoot root)
    {
        public BackButtonManager BackButtonManager => root.Get<BackButtonManager>();
        public DialogManager DialogManager => root.Get<DialogManager>();
    }

    public static void AddDialogs(this ManagerTable table) =>
        table
            .Add(root => new BackButtonManager(root.Find<INavigationManager>))
            .Add(root => new DialogManager(
                root.Plenk.Get<IProtoDatabase>(),
                root.Find<IPerformanceManager>(),
                root.BackButtonManager
            ));
}
