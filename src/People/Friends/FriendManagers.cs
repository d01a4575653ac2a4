namespace Lexaloo.People;

public static class FriendManagers
{
    extension(ModelRoot root)
    {
        public FriendsScreenManager FriendsScreenManager => root.Get<FriendsScreenManager>();
    }

    public static ManagerTable AddFriends(this ManagerTable table) =>
        table.Add(static root => new FriendsScreenManager(
            root.Plenk.Get<IProtoDatabase>(),
            root.UserManager,
            root.PresenceManager,
            root.DiscoverManager,
            root.GamesManager,
            root.DialogManager,
            () => root.Managers.OfType<IFriendsFeature>()
        ));
}
