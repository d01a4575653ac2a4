/*
 * Registers the two after-turn managers in the manager table and gives the model root a shorthand
 * for fetching each.
 */
using Lexaloo.Board;

namespace Lexaloo.Home;

public static class AfterTurnManagers
{
    extension(ModelRoot root)
    {
        public AfterTurnManager AfterTurnManager => root.Get<AfterTurnManager>();
        public AfterTurnUIManager AfterTurnUIManager => root.Get<AfterTurnUIManager>();
    }

    /// <summary>
    /// The features are handed over as a function, so the managers that implement IAfterTurnFeature
    /// are looked up at each use. At construction the table need not hold them yet.
    /// </summary>
    public static ManagerTable AddAfterTurn(this ManagerTable table) =>
        table
            .Add(static root => new AfterTurnManager(root.ExvoManager, root.RemoteStorageManager))
            .Add(static root => new AfterTurnUIManager(
                root.ExvoManager,
                root.GamesManager,
                root.GamesListManager,
                root.UserManager,
                root.PresenceManager,
                root.DiscoverManager,
                root.ConversationManager,
                root.AfterTurnManager,
                root.PlayerStatsManager,
                root.StreaksUIManager,
                root.GameboardManager,
                root.DialogManager,
                root.IsOnline,
                root.NewChance(),
                () => root.Managers.OfType<IAfterTurnFeature>()
            ));
}
