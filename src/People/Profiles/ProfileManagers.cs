using Lexaloo.Board;

namespace Lexaloo.People;

public static class ProfileManagers
{
    extension(ModelRoot root)
    {
        public MyProfileUIManager MyProfileUIManager => root.Get<MyProfileUIManager>();
        public ProfileFramesManager ProfileFramesManager => root.Get<ProfileFramesManager>();
        public BadgeCaseScreenUIManager BadgeCaseScreenUIManager => root.Get<BadgeCaseScreenUIManager>();
        public OpponentProfileUIManager OpponentProfileUIManager => root.Get<OpponentProfileUIManager>();
    }

    public static ManagerTable AddProfiles(this ManagerTable table)
    {
        HubletTopics.Add("hqx|badge-won", static (Badge badge) => new BadgeWonHubletEvent(badge));
        return table
            .Add(static root => new MyProfileUIManager(
                root.UserManager,
                root.PlayerStatsManager,
                root.GamesManager,
                root.NavigationManager,
                root.DeepLinkManager
            ))
            .Add(static root => new OpponentProfileUIManager(root.UserManager, root.PlayerStatsManager))
            .Add(static root => new ProfileFramesManager(
                root.EconomyManager,
                root.UserManager,
                root.ProfileManager,
                root.FeatureProgressionManager,
                root.DialogManager,
                root.Plenk.Get<IProtoDatabase>(),
                root.Find<IRewardsPassManager>
            ))
            .Add(static root => new BadgeCaseScreenUIManager(
                root.UserManager,
                root.BadgeManager,
                root.ChallengesManager,
                root.NavigationManager,
                root.GameboardManager,
                root.Plenk.Get<IProtoDatabase>(),
                root.ConfigManager,
                root.ExvoManager
            ))
            .AddInventory();
    }
}
