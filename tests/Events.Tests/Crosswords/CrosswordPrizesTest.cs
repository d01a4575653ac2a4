/*
 * Checks how CrosswordPrizes turns a count of solved crosswords into trophies, the next step and
 * the progress towards it, both within a table of steps and beyond its end.
 */
using Lexaloo.Events;

namespace Lexaloo.Tests.Crosswords;

public class CrosswordPrizesTest
{
    private static readonly Dictionary<int, int> Steps = new() { [5] = 10, [10] = 20 };

    [Theory]
    // solved, repeat: trophies, next step, and how far it is
    [InlineData(5, 5, 10, 10, 0, 5)]
    [InlineData(7, 5, 0, 10, 2, 5)]
    [InlineData(10, 5, 20, 15, 0, 5)]
    [InlineData(12, 5, 0, 15, 2, 5)]
    [InlineData(15, 5, 20, 20, 0, 5)]
    [InlineData(12, 0, 0, 10, 2, 0)]
    [InlineData(15, 0, 0, 10, 5, 0)]
    public void Each_step_brings_its_trophies(int solved, int repeat, int trophies, int next, int done, int target)
    {
        // The table ends at 10. With a repeat of 5, 15 pays the 20 trophies of the last step
        // again; with 0, 15 pays nothing and the target is 0.
        var prizes = new CrosswordPrizes(Steps, repeat);
        Assert.Equal(trophies, prizes.GetTrophiesForProgressLevel(solved));
        Assert.Equal(next, prizes.GetNextRewardThreshold(solved));
        Assert.Equal((done, target), prizes.GetUserFriendlyProgressToThreshold(solved, showCompletion: false));
    }

    [Fact]
    public void A_step_that_was_just_reached_is_full()
    {
        var prizes = new CrosswordPrizes(Steps, 5);
        // Without showCompletion the same 10 gives (0, 5), the start of the stretch to 15.
        Assert.Equal((5, 5), prizes.GetUserFriendlyProgressToThreshold(10, showCompletion: true));
        Assert.Equal((5, 5), prizes.GetUserFriendlyProgressToThreshold(15, showCompletion: true));
    }
}
