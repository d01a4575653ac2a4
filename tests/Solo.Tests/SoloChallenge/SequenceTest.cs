using Lexaloo.Solo;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests.Solo;

public sealed class SequenceTest
{
    /// <summary>Stars of each opponent, ladder by ladder; a dash for who wasn't beaten.</summary>
    [Theory]
    [InlineData("---/----", -1, 0, 0, -1, 0)]
    [InlineData("123/----", 2, 3, 1, 0, 6)]
    [InlineData("1-3/----", 0, 1, 0, -1, 4)]
    [InlineData("333/3333", 6, 6, 1, 1, 21)]
    [InlineData("", -1, -1, -1, -1, 0)]
    public void The_first_opponent_who_wasnt_beaten_is_next(
        string ladders,
        int completed,
        int playable,
        int unlockedLadder,
        int completedLadder,
        int stars
    )
    {
        var sequence = Make(ladders);
        Assert.Equal(
            (completed, playable, unlockedLadder, completedLadder, stars),
            (
                sequence.LatestCompletedGoalIndex,
                sequence.LatestPlayableGoalIndex,
                sequence.LatestUnlockedLadderIndex,
                sequence.LatestCompletedLadderIndex,
                sequence.MasteryProgress
            )
        );
        Assert.Equal(stars == 21, sequence.ChallengeCompleted);
    }

    [Fact]
    public void Goals_are_numbered_over_all_ladders()
    {
        var sequence = Make("---/----");
        var goal = sequence.SoloChallenges[1].Goals[1];
        Assert.Equal(4, sequence.GetAbsoluteGoalIndexInSequenceWithGoal(goal));
        Assert.Equal(4, sequence.GetAbsoluteGoalIndexInSequenceWithIds(101, 1));
        Assert.Equal(-1, sequence.GetAbsoluteGoalIndexInSequenceWithIds(101, 4));
        Assert.Same(sequence.SoloChallenges[1], sequence.FindSoloChallengeFromAbsoluteGoalId(3));
        Assert.Null(sequence.FindSoloChallengeFromAbsoluteGoalId(7));
    }

    [Fact]
    public void Prizes_lie_at_stars_that_can_be_reached()
    {
        string[] keys = ["7", "stars.100", "stars.50", "0", "stars.150", "many", "stars.x"];
        var sequence = Make("333/3---", keys);
        Assert.Equal([7, 10, 21], sequence.IntervalRewards.Select(reward => reward.StarGoal));
        Assert.Equal([0, 7, 10], sequence.IntervalRewards.Select(reward => reward.PreviousStarGoal));
        Assert.Equal((10, 21), (sequence.PreviousIntervalReward!.StarGoal, sequence.CurrentIntervalReward!.StarGoal));
    }

    [Fact]
    public void What_cant_be_read_is_as_if_it_werent_there()
    {
        var model = new SoloChallengeModel();
        model.Update(
            new()
            {
                Id = 1,
                Type = new(ChallengeType.SoloSeriesSequence),
                ChallengeConfigData = "no JSON",
            }
        );
        var sequence = new SoloChallengeSequence(model, []);
        Assert.Equal(
            (null, null, false),
            (sequence.ThemeKey, sequence.LatestPlayableGoal, sequence.ChallengeCompleted)
        );
    }

    private static SoloChallengeSequence Make(string ladders, params string[] prizes)
    {
        var sequence = new SoloChallengeModel();
        sequence.Update(
            new()
            {
                Id = 1,
                Type = new(ChallengeType.SoloSeriesSequence),
                IntervalRewards = prizes.ToDictionary(key => key, _ => new ChallengeIntervalReward()),
            }
        );
        return new(
            sequence,
            ladders
                .Split('/', StringSplitOptions.RemoveEmptyEntries)
                .Select((stars, index) => MakeLadder(100 + index, stars))
        );
    }

    private static SoloChallengeModel MakeLadder(int id, string stars)
    {
        var ladder = new SoloChallengeModel();
        ladder.Update(
            new()
            {
                Id = id,
                Type = new(ChallengeType.SoloSeries),
                Progress =
                [
                    .. stars.Select(
                        (star, index) =>
                            new ChallengeProgress
                            {
                                Index = index,
                                Completed = star != '-',
                                AttemptMeta = star == '-' ? null : JObject.FromObject(new { stars = star - '0' }),
                            }
                    ),
                ],
            }
        );
        return ladder;
    }
}
