/*
 * Connects challenges to the app: AddChallenges ties two hublet topics to the events made from
 * their messages, and adds the maker of the ChallengesManager that the property gets from the
 * root.
 */
using Lexaloo.App;
using Lexaloo.Wire;

namespace Lexaloo.Game;

public static class ChallengeManagers
{
    extension(ModelRoot root)
    {
        public ChallengesManager ChallengesManager => root.Get<ChallengesManager>();
    }

    public static ManagerTable AddChallenges(this ManagerTable table)
    {
        // ChallengesManager handles this event.
        HubletTopics.Add("hqx|challenge-progress", (ChallengeHubletProgressResponse progress) =>
            new ChallengeProgressedHubletEvent(progress)
        );
        HubletTopics.Add("hqx|goal-completion", (HubletGoalCompletion goal) => new GoalCompletedHubletEvent(goal));
        // The root's services are read only when this maker runs, not while the table is built.
        return table.Add(static root => new ChallengesManager(
            root.RealtimeScheduler,
            root.Plenk.Get<QSRServiceSettings>(),
            new ChallengeService(root.Plenk.Get<IQSRService>()),
            root.UserManager,
            root.ConfigManager,
            root.BadgeManager,
            root.IsOnline
        ));
    }
}
