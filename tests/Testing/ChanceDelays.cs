using System.Globalization;

namespace Lexaloo.Tests;

/// <summary>
/// Lets each answer of the back end come a little later, with a seed in the environment's "DELAYS". That finds tests, and
/// faults of the game behind them, that fail by chance.
/// </summary>
internal sealed class ChanceDelays(int seed)
{
    private const int LongestMillis = 50;

    private readonly Random _chance = new(seed);

    public static ChanceDelays? OfEnvironment() =>
        int.TryParse(Environment.GetEnvironmentVariable("DELAYS"), CultureInfo.InvariantCulture, out var seed)
            ? new(seed)
            : null;

    public Task Next()
    {
        lock (_chance)
            return Task.Delay(_chance.Next(LongestMillis));
    }
}
