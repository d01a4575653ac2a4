using System.Collections.Concurrent;
using System.Reflection;
using Brisko.Singleton;
using Xunit.v3;

[assembly: Lexaloo.Tests.LastLines]

namespace Lexaloo.Tests;

/// <summary>
/// A test that fails shows the end of its log, where its last requests are. With <c>LEXALOO_TESTS_LOG=all</c> it shows the
/// whole log.
/// </summary>
[AttributeUsage(AttributeTargets.Assembly)]
internal sealed class LastLines : BeforeAfterTestAttribute
{
    private const int Most = 20;
    private const int Longest = 300;

    // What is only counted tells nobody why a test waits.
    private static readonly string[] Reports = ["track/events", "hqx/metricfire", "log/v1/"];

    private static readonly bool IsAllWanted = Environment.GetEnvironmentVariable("LEXALOO_TESTS_LOG") == "all";
    private static readonly ProcessWide<ConcurrentQueue<string>> Lines = new(static () => []);

    public static void Add(string line)
    {
        if (IsAllWanted)
        {
            Write(line);
            return;
        }
        if (Reports.Any(report => line.Contains($"Service Call to {report}", StringComparison.Ordinal)))
            return;
        var lines = Lines.Value;
        lines.Enqueue(line.Length > Longest ? $"{line.AsSpan(0, Longest)}…" : line);
        if (lines.Count > Most)
            lines.TryDequeue(out _);
    }

    // The runner shows only what those tell that fail.
    public override void After(MethodInfo methodUnderTest, IXunitTest test)
    {
        foreach (var line in Lines.Value)
            Write(line);
    }

    private static void Write(string line) => TestContext.Current.TestOutputHelper?.WriteLine(line);
}
