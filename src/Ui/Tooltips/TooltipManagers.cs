using Lexaloo.App;

namespace Lexaloo.Ui;

public static class TooltipManagers
{
    extension(ModelRoot root)
    {
        public ActiveTooltipManager ActiveTooltipManager => root.Get<ActiveTooltipManager>();
    }

    public static ManagerTable AddTooltips(this ManagerTable table) =>
        table.Add(static root => new ActiveTooltipManager(root.BackButtonManager));
}
