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
        PanelScreen
            .Show(Content.Load<SceneObject>("events/WeeklyChallengeCard").WaitInPlace()!)
            .Get<WeeklyChallengeCellViewModel>()!
            .Initialize();
    }
}
