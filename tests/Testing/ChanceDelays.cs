using System.Collections.Concurrent;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Brisko.Core.Net;

namespace Lexaloo.Tests;

/// <summary>
/// Lets each answer of the back end come a little later, with a seed in the environment's "DELAYS". That finds tests, and
/// faults of the game behind them, that fail by chance, and the same seed finds them again.
/// </summary>
internal sealed class ChanceDelays(int seed)
{
    private const int LongestMillis = 50;

    private readonly ConcurrentDictionary<string, int> _asked = [];

    public static ChanceDelays? OfEnvironment() =>
        int.TryParse(Environment.GetEnvironmentVariable("DELAYS"), CultureInfo.InvariantCulture, out var seed)
            ? new(seed)
            : null;

    public Task Before(WebMethod method, string url)
    {
        // The port and the query differ in each run: with times, and ids made by chance.
        var request = $"{method} {new Uri(url).AbsolutePath}";
        var times = _asked.AddOrUpdate(request, 1, static (_, before) => before + 1);
        // A string's own hash code would differ in each run, too.
        var chance = SHA256.HashData(Encoding.UTF8.GetBytes($"{seed} {request} {times}"));
        return Task.Delay((int)(BitConverter.ToUInt32(chance) % LongestMillis));
    }
}
