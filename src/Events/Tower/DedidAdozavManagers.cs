/*
 * Registers the tower's two managers and lets the rest of the program reach them as properties of
 * ModelRoot. AddTower also registers the challenge model, and returns the table so that calls can
 * be chained.
 */
using Lexaloo.Board;
using Lexaloo.Clubs;
using Lexaloo.Store;

namespace Lexaloo.Events;

public static class DedidAdozavManagers
{
    extension(ModelRoot root)
    {
        public DedidAdozavManager DedidAdozavManager => root.Get<DedidAdozavManager>();
        public DedidAdozavUIManager DedidAdozavUIManager => root.Get<DedidAdozavUIManager>();
    }

    public static ManagerTable AddTower(this ManagerTable table)
    {
        // The manager casts the active challenge to this class and takes one of another class for
        // no challenge.
        ChallengeModels.Add(ChallengeType.DedidAdozavChallenge, static () => new DedidAdozavChallengeModel());
        // The factories get the root when they run. The last Find calls are handed over as
        // methods, so those lookups wait until the UI manager calls them.
        return table
            .Add(static root => new DedidAdozavManager(
                root.ChallengesManager,
                new DedidAdozavService(root.Get<Outbox>()),
                root.ExvoManager,
                root.FeatureProgressionManager,
                root.UserManager,
                root.RealtimeScheduler,
                root.Plenk.Get<PlayerPatience>(),
                root.IsOnline,
                root.Get<Outbox>()
            ))
            .Add(static root => new DedidAdozavUIManager(
                root.DedidAdozavManager,
                root.DialogManager,
                root.RewardsUIManager,
                root.EconomyManager,
                root.Find<GuildsUIManager>,
                root.Find<GuildsTrophyMomentUIManager>,
                root.Find<IAdsManager>,
                root.DeepLinkManager,
                root.LocalNotificationManager
            ));
    }
}
