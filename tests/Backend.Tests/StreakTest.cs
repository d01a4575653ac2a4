using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;

namespace Lexaloo.Tests;

public sealed class StreakTest
{
    private static readonly DateTimeOffset Now = new(2026, 3, 10, 12, 0, 0, TimeSpan.Zero);
    private static readonly HqxId One = new(1100);
    private static readonly HqxId Other = new(1101);

    /// <summary>The hours before now at which each has moved; days begin at 07:00 UTC.</summary>
    public static TheoryData<double[], double[], int, double?> Moves =>
        new()
        {
            { [1], [], 0, null },
            { [1], [2], 1, 43 },
            { [1, 20], [2, 28], 2, 43 },
            { [1, 20, 70], [28, 70], 1, 19 },
            { [6], [4], 0, null },
            { [50], [50], 0, null },
        };

    [Theory]
    [MemberData(nameof(Moves))]
    public void Days_count_on_which_both_have_moved(double[] ones, double[] others, int days, double? hoursLeft)
    {
        var time = new ManualTime();
        time.Advance(Now - time.GetUtcNow());
        using var backend = LocalBackend.Start(new BackendOptions { Clock = time, Content = TestContent.Backend });
        long? deadline = hoursLeft is { } hours ? Now.AddHours(hours).ToUnixTimeSeconds() : null;
        backend.Do(call =>
        {
            Play(call, One, Other, ones);
            Play(call, Other, One, others);
            Assert.Equal((days, deadline), Streak.Of(call, One, Other));
        });
    }

    private static void Play(Call call, HqxId player, HqxId opponent, double[] hoursAgo)
    {
        foreach (var hours in hoursAgo)
            call.Data.Run(
                $"""
                insert into plays values (
                    {player.Value}, {opponent.Value}, 1, {Now.AddHours(
                        -hours
                    ).ToUnixTimeSeconds()}, 9, 'OX', 2, 0, 0, 0, 0, ''
                )
                """
            );
    }
}
