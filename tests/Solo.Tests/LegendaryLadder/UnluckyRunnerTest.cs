/*
 * Plays one or more ladder events with a seeded runner and compares coins, powers, boxes and
 * payments on both sides after each. The short test plays one run, the long one four runs per
 * event, so that some have to be paid.
 */
namespace Lexaloo.Tests.Solo;

public sealed class UnluckyRunnerTest
{
    [Fact]
    public void Whatever_happens_runs_come_to_their_end_and_both_sides_have_the_same() =>
        Play(seed: 1, events: 1, runs: 1);

    /// <summary>By a seed from "CLIMB_FROM" on; as many events as "CLIMBS" says.</summary>
    [Fact(Explicit = true)]
    public void The_same_through_many_events() =>
        Play(
            int.Parse(Environment.GetEnvironmentVariable("CLIMB_FROM") ?? "1"),
            int.Parse(Environment.GetEnvironmentVariable("CLIMBS") ?? "200"),
            runs: 4
        );

    private static void Play(int seed, int events, int runs)
    {
        using var runner = new UnluckyRunner(seed);
        // Ends by the return below, before another event is waited for.
        for (var played = 1; ; played++)
        {
            runner.PlayEvent(runs);
            Assert.Equal(runner.Coins.Counted, runner.Coins.Shown);
            Assert.Equal(runner.Abilities.Counted, runner.Abilities.Shown);
            Assert.Equal(runner.Boxes.Counted, runner.Boxes.Shown);
            // An event with four runs owes one payment, since three are free; one with a single
            // run owes none.
            Assert.Equal(runner.Payments.Due, runner.Payments.Paid);
            TestContext.Current.TestOutputHelper?.WriteLine(
                $"{played}: {runner.Kills} kills, {runner.Cuts} cuts, {runner.Games} games"
            );
            if (played == events)
                return;
            runner.WaitForNextEvent();
        }
    }
}
