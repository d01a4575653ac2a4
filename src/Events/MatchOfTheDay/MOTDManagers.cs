using Lexaloo.Board;
using Lexaloo.Store;

namespace Lexaloo.Events;

public static class MOTDManagers
{
    extension(ModelRoot root)
    {
        public MOTDUIManager MOTDUIManager => root.Get<MOTDUIManager>();
    }

    public static ManagerTable AddMatchOfTheDay(this ManagerTable table) =>
        table.Add(static root => new MOTDUIManager(
            root.MOTDManager,
            root.IRAManager,
            root.GameboardManager,
            root.GamesManager,
            root.GameUIManager,
            root.MysteryBoxManager,
            root.RewardsUIManager,
            root.ConversationManager,
            root.PlayerStatsManager
        ));
}
