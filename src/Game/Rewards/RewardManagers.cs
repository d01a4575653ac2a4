/*
 * Registers factories for the two reward managers in a ManagerTable and gives ModelRoot a property
 * for each, through which the second factory hands the RewardsManager to the MysteryBoxManager.
 */
using Brisko.ProtoDB;
using Lexaloo.App;

namespace Lexaloo.Game;

public static class RewardManagers
{
    extension(ModelRoot root)
    {
        public RewardsManager RewardsManager => root.Get<RewardsManager>();

        public MysteryBoxManager MysteryBoxManager => root.Get<MysteryBoxManager>();
    }

    public static ManagerTable AddRewards(this ManagerTable table)
    {
        table.Add(static root => new RewardsManager(root.EconomyManager, root.PowerupManager));
        return table.Add(static root => new MysteryBoxManager(
            root.EconomyManager,
            root.RewardsManager,
            root.Plenk.Get<IProtoDatabase>()
        ));
    }
}
