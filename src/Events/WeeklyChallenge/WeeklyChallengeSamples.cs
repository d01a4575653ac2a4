using Lexaloo.Common.Time;

namespace Lexaloo.Events;

internal static class WeeklyChallengeSamples
{
    [Sample]
    public static void Card(ModelRoot root)
    {
        var challenge = new ChallengeModel();
        challenge.Update(
            new ChallengeResponse
            {
                Id = 1,
                Type = new(ChallengeType.Weekly),
                Status = new(root.ChallengesManager.GetActiveChallengeStatusForType(ChallengeType.Weekly)),
                StartedAtTimestamp = 1,
                EndedAtTimestamp = TimeUtils.ServerUnix() + 3 * TimeUtils.DayInSeconds,
                Badge = new() { BadgeId = 1, ImageName = "stickers/sports-medal" },
            }
        );
        challenge.Progress =
        [
            new()
            {
                Type = ChallengeGoalType.AnyBonusTile,
                Progress = 14,
                GoalValue = 20,
            },
        ];
        root.ChallengesManager.ChallengeMap[1] = challenge;
        var friends = root.UserManager.MergeUserResponses(
            new[] { "Maya", "Émile", "Zoe", "Jonas", "Ben" }.Select(
                static (name, index) =>
                    new UserResponse
                    {
                        Id = new HqxId(9001 + index),
                        BriskoAccountId = new(9001 + index),
                        FirstName = name,
                    }
            ),
            UserGroup.CurrentOpponents
        );
        foreach (var friend in friends)
            root.BadgeManager.MergeBadgeUserData(friend.Profile!, [new BadgeUserDataResponse { BadgeId = 1 }]);
        PanelScreen
            .Show(Content.Load<SceneObject>("events/WeeklyChallengeCard").WaitInPlace()!)
            .Get<WeeklyChallengeCellViewModel>()!
            .Initialize();
    }
}
