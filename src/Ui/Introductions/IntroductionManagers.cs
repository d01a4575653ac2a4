/*
 * Adds FTUEUIManager to the manager table, built from the root's dialogs and row database, and
 * makes it a property of ModelRoot.
 */
using Brisko.ProtoDB;
using Lexaloo.App;

namespace Lexaloo.Ui;

public static class IntroductionManagers
{
    extension(ModelRoot root)
    {
        public FTUEUIManager FTUEUIManager => root.Get<FTUEUIManager>();
    }

    public static ManagerTable AddIntroductions(this ManagerTable table) =>
        table.Add(static root => new FTUEUIManager(root.DialogManager, root.Plenk.Get<IProtoDatabase>()));
}
