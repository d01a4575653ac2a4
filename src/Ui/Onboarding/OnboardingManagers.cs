/*
 * Registers the three onboarding managers and gives ModelRoot a property for each. They build on
 * one another: RedBadgeManager takes FeatureProgressionManager, which takes FtueFlagManager.
 */
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Ui;

public static class OnboardingManagers
{
    extension(ModelRoot root)
    {
        public FtueFlagManager FtueFlagManager => root.Get<FtueFlagManager>();
        public FeatureProgressionManager FeatureProgressionManager => root.Get<FeatureProgressionManager>();
        public RedBadgeManager RedBadgeManager => root.Get<RedBadgeManager>();
    }

    /// <summary>
    /// Conversations, achievements and in-game events go in as functions, so they are looked up at
    /// each use and not while the manager is made. The last two may be missing, which
    /// FeatureProgressionManager handles as null.
    /// </summary>
    public static ManagerTable AddOnboarding(this ManagerTable table) =>
        table
            .Add(static root => new FtueFlagManager(
                new FtueFlagService(root.Plenk.Get<IQSRService>()),
                root.Find<IEconomyManager>(),
                root.IsOnline
            ))
            .Add(static root => new FeatureProgressionManager(
                root.ExvoManager,
                root.PlayerStatsManager,
                root.FtueFlagManager,
                root.GameboardManager,
                () => root.ConversationManager,
                root.Find<IAchievementsManager>,
                root.Find<IInGameEventsUIManager>
            ))
            .Add(static root => new RedBadgeManager(root.Plenk.Get<IProtoDatabase>(), root.FeatureProgressionManager));
}
