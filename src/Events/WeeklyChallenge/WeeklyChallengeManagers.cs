using Lexaloo.Goals;

namespace Lexaloo.Events;

public static class WeeklyChallengeManagers
{
    extension(ModelRoot root)
    {
        public WeeklyChallengeUIManager WeeklyChallengeUIManager => root.Get<WeeklyChallengeUIManager>();
    }

    public static ManagerTable AddWeeklyChallenge(this ManagerTable table) =>
        table.Add(static root => new WeeklyChallengeUIManager(
            root.ExvoManager,
            root.EconomyManager,
            root.ChallengesManager,
            root.UserManager,
            root.RewardsPassManager,
            root.PersonalGoalsListManager,
            root.MysteryBoxManager,
            root.Plenk.Get<AppInfo>()
        ));
}
