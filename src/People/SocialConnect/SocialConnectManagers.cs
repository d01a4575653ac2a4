/*
 * Registers the managers for connecting Facebook as factories in the manager table and gives
 * ModelRoot a shortcut to the one that shows the offer. The factories take their dependencies from
 * the root, and some of them managers from this same table.
 */
namespace Lexaloo.People;

public static class SocialConnectManagers
{
    extension(ModelRoot root)
    {
        // Looks the manager up at each read and keeps nothing itself.
        public IncentivizedFBConnectUIManager IncentivizedFBConnectUIManager =>
            root.Get<IncentivizedFBConnectUIManager>();
    }

    /// <summary>
    /// FacebookFriendsManager gets null for its network, so it fetches no friends and leaves the
    /// group untouched at login changes.
    /// </summary>
    public static ManagerTable AddSocialConnect(this ManagerTable table) =>
        table
            .Add(static root => new IncentivizedFBConnectManager(
                root.RemoteStorageManager,
                root.LoginManager,
                root.ExvoManager
            ))
            .Add(static root => new IncentivizedFBConnectUIManager(
                root.DialogManager,
                root.EconomyManager,
                root.Get<IncentivizedFBConnectManager>(),
                root.LoginManager,
                root.GamesManager,
                root.DeepLinkManager
            ))
            .Add(static root => new FacebookFriendsManager(
                null,
                root.Plenk.Get<IUserService>(),
                root.UserManager,
                root.LoginManager,
                root.IsOnline
            ))
            .Add(static root => new FacebookReconnectUIManager(
                root.LoginManager,
                root.DialogManager,
                root.ExvoManager,
                root.FTUEUIManager,
                root.IncentivizedFBConnectUIManager
            ));
}
