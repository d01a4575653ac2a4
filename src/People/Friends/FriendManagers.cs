/*
 * Registers the managers of the friends feature in a ManagerTable and gives ModelRoot a property
 * for each, which finds it by its type. Each factory takes what its manager needs from the root it
 * is handed, so a new constructor parameter has to be passed here as well.
 */
namespace Lexaloo.People;

public static class FriendManagers
{
    extension(ModelRoot root)
    {
        public FriendsScreenManager FriendsScreenManager => root.Get<FriendsScreenManager>();
        public FavoriteFriendsManager FavoriteFriendsManager => root.Get<FavoriteFriendsManager>();
        public FavoriteFriendsUIManager FavoriteFriendsUIManager => root.Get<FavoriteFriendsUIManager>();
    }

    /// <summary>
    /// The features go in as a function, so root.Managers is read only when sections are made and
    /// not while FriendsScreenManager is being constructed.
    /// </summary>
    public static ManagerTable AddFriends(this ManagerTable table) =>
        table
            .Add(static root => new FriendsScreenManager(
                root.Plenk.Get<IProtoDatabase>(),
                root.UserManager,
                root.PresenceManager,
                root.DiscoverManager,
                root.GamesManager,
                root.ConversationManager,
                root.FavoriteFriendsManager,
                root.DialogManager,
                () => root.Managers.OfType<IFriendsFeature>()
            ))
            .Add(static root => new FavoriteFriendsManager(
                new FavoriteFriendsService(root.Plenk.Get<IQSRService>()),
                root.UserManager,
                root.ExvoManager,
                root.IRAManager,
                root.FeatureProgressionManager,
                root.ConfigManager,
                root.RealtimeScheduler,
                root.Plenk.Get<AppInfo>(),
                root.IsOnline
            ))
            .Add(static root => new FavoriteFriendsUIManager(root.FavoriteFriendsManager, root.DialogManager));
}
