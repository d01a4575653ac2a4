using System.Collections.Concurrent;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Brisko.Core.Net;

namespace Lexaloo.Tests;

/// <summary>
/// Lets each answer of the back end, and what it tells by itself, come a little later, with a seed in the environment's
/// "DELAYS". That finds tests, and faults of the game behind them, that fail by chance, and the same seed finds them again.
/// </summary>
public sealed class ChanceDelays(int seed)
{
    private const int LongestMillis = 100;

    private readonly ConcurrentDictionary<string, int> _asked = [];

    public static ChanceDelays? OfEnvironment() =>
        int.TryParse(Environment.GetEnvironmentVariable("DELAYS"), CultureInfo.InvariantCulture, out var seed)
            ? new(seed)
            : null;

    // The port and the query differ in each run: with times, and ids made by chance.
    public Task Before(WebMethod method, string url) => Before($"{method} {new Uri(url).AbsolutePath}");

    public Task Before(string request)
    {
        var times = _asked.AddOrUpdate(request, 1, static (_, before) => before + 1);
        // A string's own hash code would differ in each run, too.
        var chance = SHA256.HashData(Encoding.UTF8.GetBytes($"{seed} {request} {times}"));
        return Task.Delay((int)(BitConverter.ToUInt32(chance) % LongestMillis));
    }
}
