/*
 * Registers the managers that deal with players and gives ModelRoot a property for each of them.
 * AddPlayers puts one factory per manager into the table; the factories draw services from Plenk
 * and other managers from the root. The properties look the managers up by type, so each needs its
 * entry in the table.
 */
using Brisko.ProtoDB;
using Lexaloo.App;

namespace Lexaloo.Game;

public static class PlayerManagers
{
    extension(ModelRoot root)
    {
        public UserManager UserManager => root.Get<UserManager>();
        public ProfileManager ProfileManager => root.Get<ProfileManager>();
        public BadgeManager BadgeManager => root.Get<BadgeManager>();
        public PresenceManager PresenceManager => root.Get<PresenceManager>();
        public PlayerStatsManager PlayerStatsManager => root.Get<PlayerStatsManager>();
    }

    /// <summary>
    /// No factory here asks for a manager whose entry stands below its own: ProfileManager needs
    /// BadgeManager, and UserManager needs the managers of statistics, presence and profiles.
    /// ProfileManager gets a NetworkAccountService built on the Outbox, while UserManager takes the
    /// INetworkAccountService that Plenk has.
    /// </summary>
    public static ManagerTable AddPlayers(this ManagerTable table) =>
        table
            .Add(static root => new BadgeManager(root.ConfigManager, root.Plenk.Get<IBadgeService>()))
            .Add(static root => new ProfileManager(
                new NetworkAccountService(root.Get<Outbox>()),
                root.BadgeManager,
                root.Get<Outbox>()
            ))
            .Add(static root => new PresenceManager(root.Plenk.Get<IProtoDatabase>(), root.LoginManager))
            .Add(static root => new PlayerStatsManager(
                root.Plenk.Get<IUserService>(),
                new PellowService(root.Plenk.Get<IQSRService>()),
                root.LoginManager
            ))
            .Add(static root => new UserManager(
                root.LoginManager,
                root.Plenk.Get<QSRServiceSettings>(),
                root.Plenk.Get<IUserService>(),
                new UserDataService(root.Plenk.Get<IQSRService>()),
                root.Plenk.Get<INetworkAccountService>(),
                root.PlayerStatsManager,
                root.PresenceManager,
                root.ProfileManager,
                root.Plenk.Get<IProtoDatabase>(),
                root.ConfigManager,
                root.IsOnline,
                root.Find<HubletHelper>(),
                root.DeepLinkManager,
                root.Get<Outbox>()
            ));
}
