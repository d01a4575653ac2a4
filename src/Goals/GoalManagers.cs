namespace Lexaloo.Goals;

public static class GoalManagers
{
    extension(ModelRoot root)
    {
        public PersonalGoalsListManager PersonalGoalsListManager => root.Get<PersonalGoalsListManager>();
        public PersonalGoalsListUIManager PersonalGoalsListUIManager => root.Get<PersonalGoalsListUIManager>();
        public RewardsPassManager RewardsPassManager => root.Get<RewardsPassManager>();
        public PersonalDailyGoalsStreakUIManager PersonalDailyGoalsStreakUIManager =>
            root.Get<PersonalDailyGoalsStreakUIManager>();
    }

    public static ManagerTable AddGoals(this ManagerTable table)
    {
        ChallengeModels.Add(ChallengeType.SeasonPassDooberEvent, static () => new RewardsPassDooberChallengeModel());
        ChallengeModels.Add(ChallengeType.PersonalDailyGoal, static () => new PersonalDailyGoalChallengeModel());
        return table
            .Add(static root => new PersonalGoalsListManager(
                root.ChallengesManager,
                root.EconomyManager,
                root.ExvoManager,
                root.RealtimeScheduler
            ))
            .Add(static root => new RewardsPassManager(
                root.ChallengesManager,
                root.PersonalGoalsListManager,
                root.ExvoManager,
                root.FeatureProgressionManager
            ))
            .Add(static root => new PersonalGoalsListUIManager(
                root.PersonalGoalsListManager,
                root.ChallengesManager,
                root.RewardsPassManager,
                root.GameboardManager,
                root.NavigationManager,
                root.DialogManager,
                root.DeepLinkManager
            ))
            .Add(static root => new RewardsPassUIManager(root.RewardsPassManager, root.FeatureProgressionManager))
            .Add(static root => new PersonalGoalsInlineNotificationUIManager(
                root.PersonalGoalsListManager,
                root.PersonalGoalsListUIManager,
                root.RewardsPassManager,
                root.NavigationManager,
                root.IRAManager,
                root.RealtimeScheduler,
                root.SoundSystem
            ))
            .Add(static root => new PersonalDailyGoalsStreakUIManager(
                root.RemoteStorageManager,
                root.RewardsPassManager,
                root.PersonalGoalsListUIManager,
                root.ExvoManager
            ));
    }
}
