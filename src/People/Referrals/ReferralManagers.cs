/*
 * Wires up the referral managers: AddReferrals adds a factory for each to the table, and the
 * extension properties fetch three of them from the root. The two UI managers are built upon the
 * managers that hold the state, which their factories read from the same root. The factories
 * therefore must not come to depend on each other in a circle.
 */
using Lexaloo.Store;

namespace Lexaloo.People;

public static class ReferralManagers
{
    extension(ModelRoot root)
    {
        public ReferralManager ReferralManager => root.Get<ReferralManager>();
        public TieredReferralManager TieredReferralManager => root.Get<TieredReferralManager>();
        public TieredReferralUIManager TieredReferralUIManager => root.Get<TieredReferralUIManager>();
    }

    /// <summary>
    /// Returns the table so that calls can be chained. ReferralManager and TieredReferralManager
    /// each get a ReferralService of their own, so nothing kept in one service instance reaches the
    /// other.
    /// </summary>
    public static ManagerTable AddReferrals(this ManagerTable table) =>
        table
            .Add(static root => new ReferralManager(
                new ReferralService(root.Plenk.Get<IQSRService>()),
                root.RemoteStorageManager,
                root.ExvoManager,
                root.UserManager
            ))
            .Add(static root => new ReferralsUIManager(
                root.ReferralManager,
                root.UserManager,
                root.DialogManager,
                root.NavigationManager,
                root.DeepLinkManager
            ))
            .Add(static root => new TieredReferralManager(
                new ReferralService(root.Plenk.Get<IQSRService>()),
                root.ExvoManager,
                root.UserManager,
                root.EconomyManager,
                root.MysteryBoxManager,
                root.DynamicLinkManager,
                root.ConfigManager
            ))
            .Add(static root => new TieredReferralUIManager(
                root.TieredReferralManager,
                root.MysteryBoxManager,
                root.EconomyManager,
                root.RewardsUIManager,
                root.NavigationManager,
                root.DeepLinkManager
            ));
}
