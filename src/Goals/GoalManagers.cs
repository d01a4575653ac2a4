/*
 * Registers the managers behind goals, season, achievements and reminders, and gives ModelRoot
 * short properties for many of them. AddGoals is the way in: it fills static registries of
 * challenge models and, through AddAchievements, of Hublet topics, and chains factories onto the
 * table. Each factory takes a root and draws the constructor arguments from it. The dependencies
 * run one way, from PersonalGoalsListManager over RewardsPassManager and
 * PersonalGoalsListUIManager to the season's managers, and a new argument must not close them into
 * a circle.
 */
using Lexaloo.Store;

namespace Lexaloo.Goals;

public static class GoalManagers
{
    /// <summary>
    /// Each property asks root.Get again at every read and stores nothing. Managers without a
    /// property here, like PersonalGoalsInlineNotificationUIManager or RewardsPassDLCSystem, are
    /// reached by calling Get with the type.
    /// </summary>
    extension(ModelRoot root)
    {
        public PersonalGoalsListManager PersonalGoalsListManager => root.Get<PersonalGoalsListManager>();
        public PersonalGoalsListUIManager PersonalGoalsListUIManager => root.Get<PersonalGoalsListUIManager>();
        public RewardsPassUIManager RewardsPassUIManager => root.Get<RewardsPassUIManager>();
        public FirstSeasonUIManager FirstSeasonUIManager => root.Get<FirstSeasonUIManager>();
        public SeasonNewsUIManager SeasonNewsUIManager => root.Get<SeasonNewsUIManager>();
        public RewardsPassManager RewardsPassManager => root.Get<RewardsPassManager>();
        public AchievementsManager AchievementsManager => root.Get<AchievementsManager>();
        public AchievementsUIManager AchievementsUIManager => root.Get<AchievementsUIManager>();
        public AchievementsMapManager AchievementsMapManager => root.Get<AchievementsMapManager>();
        public AchievementsMapUIManager AchievementsMapUIManager => root.Get<AchievementsMapUIManager>();
        public PersonalDailyGoalsStreakUIManager PersonalDailyGoalsStreakUIManager =>
            root.Get<PersonalDailyGoalsStreakUIManager>();
    }

    /// <summary>
    /// The static registries are filled during this call, while a factory does its work only when
    /// it is called with a root. The table comes back at the end, so the caller can go on chaining.
    /// </summary>
    public static ManagerTable AddGoals(this ManagerTable table)
    {
        // A factory and not an instance, so each call makes a model of its own and no state is
        // shared between challenges.
        ChallengeModels.Add(ChallengeType.SeasonPassDooberEvent, static () => new RewardsPassDooberChallengeModel());
        ChallengeModels.Add(ChallengeType.PersonalDailyGoal, static () => new PersonalDailyGoalChallengeModel());
        // The order of the chain is not the order of need: AddReminders comes early, yet its
        // factories ask for PersonalGoalsListManager and others that are added further down. Clubs
        // and games are passed as the method root.Find and not as its result, so no lookup is made
        // while the arguments are gathered.
        return table
            .AddAchievements()
            .AddReminders()
            .Add(static root => new PersonalGoalsListManager(
                root.ChallengesManager,
                root.EconomyManager,
                root.ExvoManager,
                root.RealtimeScheduler,
                root.Get<Outbox>()
            ))
            .Add(static root => new RewardsPassManager(
                root.ChallengesManager,
                root.PersonalGoalsListManager,
                root.ExvoManager,
                root.FeatureProgressionManager,
                root.EconomyManager
            ))
            .Add(static root => new PersonalGoalsListUIManager(
                root.PersonalGoalsListManager,
                root.ChallengesManager,
                root.RewardsPassManager,
                root.GameboardManager,
                root.NavigationManager,
                root.DialogManager,
                root.DeepLinkManager,
                root.Find<IGoalClubs>,
                root.Find<IGoalGames>
            ))
            .AddSeason()
            .Add(static root => new PersonalGoalsInlineNotificationUIManager(
                root.PersonalGoalsListManager,
                root.PersonalGoalsListUIManager,
                root.RewardsPassManager,
                root.NavigationManager,
                root.DialogManager,
                root.PlayerStatsManager
            ))
            .Add(static root => new PersonalDailyGoalsStreakUIManager(
                root.RemoteStorageManager,
                root.RewardsPassManager,
                root.PersonalGoalsListUIManager,
                root.ExvoManager
            ));
    }

    /// <summary>
    /// FirstSeasonUIManager goes into RewardsPassUIManager, and both go into SeasonNewsUIManager,
    /// so none of the earlier ones may ask for a later one. RewardsPassDLCSystem gets root.Find as
    /// a method, which means that its factory does not itself ask for RewardsPassManager. What the
    /// table receives is the result of RegisterThemedSystem, so the system is registered with the
    /// root as it is built.
    /// </summary>
    private static ManagerTable AddSeason(this ManagerTable table) =>
        table
            .Add(static root =>
                root.RegisterThemedSystem(
                    new RewardsPassDLCSystem(root.ThemedAssetService, root.Find<RewardsPassManager>)
                )
            )
            .Add(static root => new FirstSeasonUIManager(
                root.RewardsPassManager,
                root.PersonalGoalsListUIManager,
                root.ExvoManager,
                root.FTUEUIManager,
                root.RemoteStorageManager
            ))
            .Add(static root => new RewardsPassUIManager(
                root.RewardsPassManager,
                root.FirstSeasonUIManager,
                root.EconomyManager,
                root.RewardsManager,
                root.RewardsUIManager,
                root.StoreManager,
                root.DialogManager,
                root.NavigationManager,
                root.GameboardManager,
                root.ChallengesManager,
                root.FTUEUIManager,
                root.UserManager,
                root.DeepLinkManager
            ))
            .Add(static root => new SeasonNewsUIManager(
                root.RewardsPassManager,
                root.RewardsPassUIManager,
                root.RewardsUIManager,
                root.FirstSeasonUIManager,
                root.ChallengesManager,
                root.EconomyManager,
                root.FeatureProgressionManager,
                root.ExvoManager,
                root.DialogManager,
                root.NavigationManager,
                root.InboxManager,
                root.ActiveTooltipManager,
                root.RemoteStorageManager,
                root.Find<PopupEventsTriggersManager>
            ));

    /// <summary>
    /// These stand at the end of the dependencies. No factory in this class takes either of them,
    /// so building the other goal managers does not bring them about.
    /// </summary>
    private static ManagerTable AddReminders(this ManagerTable table) =>
        table
            .Add(static root => new GoalRemindersManager(
                root.LocalNotificationManager,
                root.PersonalGoalsListManager,
                root.PersonalGoalsListUIManager,
                root.PersonalDailyGoalsStreakUIManager,
                root.RewardsPassManager,
                root.ExvoManager
            ))
            .Add(static root => new SeasonRemindersManager(
                root.LocalNotificationManager,
                root.RewardsPassManager,
                root.RewardsPassUIManager,
                root.PersonalGoalsListUIManager,
                root.EconomyManager,
                root.ExvoManager,
                root.DialogManager,
                root.NavigationManager
            ));

    /// <summary>
    /// The map manager and AchievementsUIManager both take AchievementsManager, while
    /// AchievementsMapUIManager does without it.
    /// </summary>
    private static ManagerTable AddAchievements(this ManagerTable table)
    {
        // Ties a topic to the response type that the lambda takes and to the event made from it,
        // so a new topic needs both.
        HubletTopics.Add("hqx|ach_tier_prog_notif", static (HubletAchievementProgressNotifResponse progress) =>
            new AchievementProgressedHubletEvent(progress)
        );
        HubletTopics.Add("hqx|achievement_tier_completion", static (HubletAchievementTierCompletionResponse tier) =>
            new AchievementTierCompletedHubletEvent(tier)
        );
        // AchievementsService is made inside the factory and is not added to the table, so other
        // managers cannot get it from there.
        return table
            .Add(static root => new AchievementsManager(
                new AchievementsService(root.Plenk.Get<IQSRService>()),
                root.UserManager,
                root.ExvoManager,
                root.EconomyManager,
                root.RemoteStorageManager,
                root.IsOnline,
                root.FeatureProgressionManager,
                root.Get<Outbox>()
            ))
            .Add(static root => new AchievementsMapManager(root.AchievementsManager, root.Plenk.Get<IProtoDatabase>()))
            .Add(static root => new AchievementsMapUIManager(
                root.EconomyManager,
                root.RewardsManager,
                root.RewardsUIManager,
                root.DialogManager,
                root.UserManager
            ))
            .Add(static root => new AchievementsUIManager(
                root.AchievementsManager,
                root.EconomyManager,
                root.UserManager,
                root.DialogManager,
                root.NavigationManager,
                root.GameboardManager,
                root.FeatureProgressionManager,
                root.FTUEUIManager
            ));
    }
}
