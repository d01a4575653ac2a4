using Brisko.Plenk.Services.Hublet;

namespace Lexaloo.Tests.Services;

public class ReconnectionDelayTest
{
    [Theory]
    [InlineData(ReconnectionStrategy.Constant, "0 5 5 5 5 5")]
    [InlineData(ReconnectionStrategy.Arithmetic, "0 5 10 15 20 25")]
    [InlineData(ReconnectionStrategy.Exponential, "0 5 10 20 40 60")]
    [InlineData(ReconnectionStrategy.CustomFunction, "0 0 0 7 14 21")]
    public void The_delay_grows_by_the_strategy_up_to_its_limit(ReconnectionStrategy strategy, string seconds)
    {
        var settings = Settings(strategy, null);

        Assert.Equal(
            seconds,
            string.Join(' ', Enumerable.Range(0, 6).Select(attempts => Next(settings, attempts).TotalSeconds))
        );
    }

    [Theory]
    [InlineData(JitterStrategy.Full, 2, 0, 0, 10)]
    [InlineData(JitterStrategy.Equal, 2, 0, 5, 10)]
    [InlineData(JitterStrategy.Decorrelated, 2, 0, 5, 5)]
    [InlineData(JitterStrategy.Decorrelated, 2, 4, 5, 12)]
    [InlineData(JitterStrategy.Decorrelated, 2, 50, 5, 60)]
    [InlineData(JitterStrategy.Full, 1000, 0, 0, 60)]
    public void Chance_spreads_the_delay_evenly(
        JitterStrategy jitter,
        int attempts,
        double previous,
        double from,
        double to
    )
    {
        var settings = Settings(ReconnectionStrategy.Arithmetic, jitter);

        var delays = Enumerable.Range(0, 1000).Select(_ => Next(settings, attempts, previous).TotalSeconds).ToArray();

        Assert.InRange(delays.Min(), from, from + (to - from) * 0.02);
        Assert.InRange(delays.Max(), to - (to - from) * 0.02, to);
    }

    [Theory]
    [InlineData(JitterStrategy.Full)]
    [InlineData(JitterStrategy.Equal)]
    [InlineData(JitterStrategy.Decorrelated)]
    public void A_delay_without_limit_can_grow_for_ever(JitterStrategy jitter)
    {
        var settings = new HubletSettings.Builder
        {
            ReconnectionStrategy = ReconnectionStrategy.Exponential,
            ReconnectionIntervalMax = null,
            JitterStrategy = jitter,
        }.Build()!;
        var delay = TimeSpan.Zero;

        for (var attempts = 0; attempts < 5000; attempts++)
        {
            delay = ReconnectionDelay.Next(settings, attempts, delay);
            Assert.InRange(delay, TimeSpan.Zero, TimeSpan.FromDays(1));
        }
    }

    private static TimeSpan Next(HubletSettings settings, int attempts, double previous = 0) =>
        ReconnectionDelay.Next(settings, attempts, TimeSpan.FromSeconds(previous));

    private static HubletSettings Settings(ReconnectionStrategy strategy, JitterStrategy? jitter) =>
        new HubletSettings.Builder
        {
            ReconnectionStrategy = strategy,
            ReconnectionDelayFunction = (_, attempts) => TimeSpan.FromSeconds(7 * (attempts - 2)),
            JitterStrategy = jitter,
            JitterRandom = new Random(1),
        }.Build()!;
}
