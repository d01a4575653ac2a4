using Lexaloo.App;
using Lexaloo.Client;

namespace Lexaloo.Tests;

public sealed class CrashReportFolderTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void The_newest_reports_tell_what_happened_before()
    {
        var clock = new ManualTime();
        using var reports = new CrashReportFolder(_folder, new AppInfo(), clock);
        reports.AddMetadata("content", "old");
        reports.AddMetadata("content", "new");
        for (var i = 1; i <= 12; i++)
        {
            reports.LeaveBreadcrumb($"step {i}.", new Dictionary<string, object?> { ["games"] = i });
            clock.Advance(TimeSpan.FromSeconds(1.5));
            reports.LogHandledException(new InvalidOperationException($"problem {i}."));
        }
        var files = Directory.GetFiles(_folder).Order().ToArray();
        Assert.Equal(10, files.Length);
        Assert.Contains("problem 3.", File.ReadAllText(files[0]));
        var last = File.ReadAllText(files[^1]);
        Assert.Contains("problem 12.", last);
        Assert.Contains("1.5s ago: step 12. [games=12]", last);
        Assert.DoesNotContain("step 2.", last);
        Assert.Contains("content: new", last);
        Assert.DoesNotContain("content: old", last);
    }
}
