using Brisko.Core.QLogger;

namespace Lexaloo.Tests.Kit;

public class AppendersTest
{
    [Fact]
    public void The_console_shows_a_line_a_message()
    {
        using var console = new StringWriter { NewLine = "\n" };
        var appender = new ConsoleAppender(console);
        var occurred = new DateTime(2026, 2, 3, 4, 5, 6, DateTimeKind.Utc);

        appender.WriteMessage(LogLevel.Warn, "A.B", "low", null, "at C", occurred);
        appender.WriteMessage(LogLevel.Info, "A.B", "off", new IOException("disk"), null, occurred);

        Assert.Equal(
            """
            2026-02-03 04:05:06+00:00 [A.B] WARN: low
            2026-02-03 04:05:06+00:00 [A.B] INFO: off
              Exception: System.IO.IOException: disk


            """,
            console.ToString()
        );
    }

    [Fact]
    public void A_user_is_sampled_always_or_never()
    {
        var sampler = new LogSampler(0.5, sampleByUser: true, new Random(1));
        bool IsSampled(object? userId) => sampler.IsSampled(LogLevel.Info, "A", "message", null, userId);

        Assert.False(IsSampled(null));
        var first = Enumerable.Range(0, 1000).Select(user => IsSampled($"user {user}")).ToList();
        var again = Enumerable.Range(0, 1000).Select(user => IsSampled($"user {user}")).ToList();

        Assert.Equal(first, again);
        Assert.InRange(first.Count(sampled => sampled), 400, 600);
        Assert.Equal(first[^1], IsSampled(null));
    }

    [Theory]
    [InlineData(-0.1, 0, 0)]
    [InlineData(0.25, 200, 300)]
    [InlineData(1, 1000, 1000)]
    public void Messages_are_sampled_at_the_rate(double rate, int least, int most)
    {
        var sampler = new LogSampler(rate, sampleByUser: false, new Random(1));

        var sampled = Enumerable
            .Range(0, 1000)
            .Count(_ => sampler.IsSampled(LogLevel.Info, "A", "message", null, null));

        Assert.InRange(sampled, least, most);
    }
}
