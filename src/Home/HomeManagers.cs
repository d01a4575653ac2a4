using Lexaloo.App;

namespace Lexaloo.Home;

public static class HomeManagers
{
    public static ManagerTable AddHome(this ManagerTable table) => table;
}
