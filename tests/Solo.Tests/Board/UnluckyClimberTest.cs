/*
 * Climbs once with a given seed, through kills and lost connections, and then holds what the game
 * shows against what the back end has counted. The long sweep calls the same theory method
 * directly with 15 opponents, so the first seed that fails ends it.
 */
namespace Lexaloo.Tests.Solo;

public sealed class UnluckyClimberTest
{
    [Theory]
    [InlineData(1, 2)]
    public void Whatever_happens_games_come_to_their_end_and_prizes_come_once(int seed, int opponents)
    {
        using var climber = new UnluckyClimber(seed);
        climber.Climb(opponents);
        var (boxes, coins, boosts, ice) = (climber.Boxes, climber.Coins, climber.Boosts, climber.Ice);
        // Written ahead of the assertions, so that a failing seed leaves its numbers too.
        TestContext.Current.TestOutputHelper?.WriteLine(
            $"{seed}: {climber.Kills} kills, {climber.Cuts} cuts, {climber.Games} games, {climber.BoostsUsed.Worked} boosts, {climber.IceUsed.Worked} times ice"
        );
        Assert.Equal(boxes.Earned, boxes.Found);
        Assert.Equal(coins.Counted, coins.Shown);
        Assert.Equal(boosts.Counted, boosts.Shown);
        Assert.Equal(ice.Counted, ice.Shown);
        // Each that was taken has worked once.
        var (boosted, frozen) = (climber.BoostsUsed, climber.IceUsed);
        Assert.Equal(boosted.Taken, boosted.Worked);
        Assert.Equal(frozen.Taken, frozen.Worked);
    }

    /// <summary>A whole sequence each, by seeds from "CLIMB_FROM" on.</summary>
    [Fact(Explicit = true)]
    public void The_same_all_the_way_up()
    {
        var first = int.Parse(Environment.GetEnvironmentVariable("CLIMB_FROM") ?? "1");
        var climbs = int.Parse(Environment.GetEnvironmentVariable("CLIMBS") ?? "200");
        // The end is exclusive: the defaults 1 and 200 give the seeds 1 to 200.
        for (var seed = first; seed < first + climbs; seed++)
            Whatever_happens_games_come_to_their_end_and_prizes_come_once(seed, 15);
    }
}
