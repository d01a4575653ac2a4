using Lexaloo.App;

namespace Lexaloo.Ui;

public static class DownloadManagers
{
    /// <param name="downloads">Stands before all managers, since they need what it brings.</param>
    public static ManagerTable AddDownloads(this ManagerTable table, DLCSystemCoordinator downloads) =>
        table
            .Add(_ => downloads)
            .Add(root => new DLCUICoordinator(downloads, root.DialogManager, root.InputDisablerSystem));
}
