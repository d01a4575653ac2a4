/*
 * Registers the factories of five managers that suggest partners and find players, and gives
 * ModelRoot a property for each. AddSuggestions puts the factories into the table, and the
 * properties fetch the managers by type through Get. A factory takes all it needs from the root it
 * is handed, so RUXManager, for one, gets its MOTDManager through the property declared here.
 */
using Brisko.ProtoDB;
using Lexaloo.App;

namespace Lexaloo.Game;

public static class SuggestionManagers
{
    /// <summary>
    /// Each type read here has its Add in AddSuggestions; a new manager needs both.
    /// </summary>
    extension(ModelRoot root)
    {
        public MOTDManager MOTDManager => root.Get<MOTDManager>();
        public RUXManager RUXManager => root.Get<RUXManager>();
        public DiscoverManager DiscoverManager => root.Get<DiscoverManager>();
        public PickMyMatchUIManager PickMyMatchUIManager => root.Get<PickMyMatchUIManager>();
        public UserSearchUIManager UserSearchUIManager => root.Get<UserSearchUIManager>();
    }

    /// <summary>
    /// Properties such as root.UserManager are read while a factory runs. The lambda for
    /// ConversationManager and the Find method groups are passed as delegates, so those look-ups
    /// wait until somebody calls them. Turning one into a plain argument would move its look-up
    /// into construction.
    /// </summary>
    public static ManagerTable AddSuggestions(this ManagerTable table) =>
        table
            .Add(static root => new MOTDManager(
                root.UserManager,
                root.GamesManager,
                root.PlayerStatsManager,
                root.ExvoManager,
                root.MysteryBoxManager,
                root.EconomyManager,
                root.PracticePartnersManager,
                root.SettingsManager,
                () => root.ConversationManager
            ))
            .Add(static root => new RUXManager(root.ExvoManager, root.MOTDManager, root.RemoteStorageManager))
            .Add(static root => new DiscoverManager(
                root.Plenk.Get<IUserService>(),
                root.UserManager,
                root.GamesManager,
                root.ConversationManager,
                root.PresenceManager,
                root.PlayerStatsManager,
                root.ExvoManager,
                root.PracticePartnersManager,
                root.MOTDManager,
                root.SettingsManager,
                root.IRAManager,
                root.Find<IConnectSuggestion>,
                root.Find<IAutoStartFriends>,
                root.Find<DynamicLinkManager>,
                root.Plenk.Get<IProtoDatabase>(),
                root.RealtimeScheduler,
                root.IsOnline
            ))
            .Add(static root => new PickMyMatchUIManager(
                root.DiscoverManager,
                root.ExvoManager,
                root.GamesManager,
                root.MOTDManager,
                root.Find<IGameUIManager>,
                root.NewChance()
            ))
            .Add(static root => new UserSearchUIManager(root.UserManager, root.IsOnline));
}
