/*
 * Registers the two managers of the daily challenge in the manager table and gives ModelRoot a
 * property for each. Each factory takes from the root what the constructor wants. The UI manager
 * is handed DailyChallengeManager, but not the other way round, so rules and state stay free of
 * dialogs and navigation. The properties only look up what AddDailyChallenge has put in the table,
 * so it has to run before they are read.
 */
using Lexaloo.Board;
using Lexaloo.Store;

namespace Lexaloo.Goals;

public static class DailyChallengeManagers
{
    extension(ModelRoot root)
    {
        public DailyChallengeManager DailyChallengeManager => root.Get<DailyChallengeManager>();
        public DailyChallengeUIManager DailyChallengeUIManager => root.Get<DailyChallengeUIManager>();
    }

    public static ManagerTable AddDailyChallenge(this ManagerTable table) =>
        table
            .Add(static root => new DailyChallengeManager(
                new DailyChallengeService(root.Plenk.Get<IQSRService>()),
                root.ChallengesManager,
                root.ConfigManager,
                root.ExvoManager,
                root.UserManager,
                root.MysteryBoxManager,
                root.MovesManager,
                root.SettingsManager,
                root.LocalNotificationManager,
                root.IsOnline
            ))
            .Add(static root => new DailyChallengeUIManager(
                root.DailyChallengeManager,
                root.DeepLinkManager,
                root.LocalNotificationManager,
                root.DialogManager,
                root.NavigationManager,
                root.EconomyManager,
                root.RewardsUIManager,
                root.MysteryBoxManager,
                root.GameUIManager,
                root.GameboardManager,
                root.WatchToEarnUIManager,
                root.IsOnline,
                root.Plenk.Get<ITaskDelayProvider>()
            ));
}
