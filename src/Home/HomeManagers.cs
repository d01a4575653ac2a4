using Lexaloo.App;
using Lexaloo.Ui;

namespace Lexaloo.Home;

public static class HomeManagers
{
    public static ManagerTable AddHome(this ManagerTable table) =>
        table.Add(static root => new PlayerScreens(root.DialogManager));
}
