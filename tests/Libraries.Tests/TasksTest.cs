using System.Text.RegularExpressions;

namespace Lexaloo.Tests;

/// <summary>What goes wrong in a task that nobody awaits is told by <c>DoNotAwait</c>; "async void" has no such word.</summary>
public partial class TasksTest
{
    /// <summary>They catch all that can go wrong in them, or have nothing that could.</summary>
    private static readonly string[] Guarded =
    [
        "AddPlayerToAllowListRequester",
        "AppleStore",
        "AppsFlyerTrackerStrategy",
        "AuthenticationFlowContext",
        "GooglePlayStore",
        "InAppPurchaser.Transactions",
        "RecordProvider",
        "StoredBatcher",
        "TaskDelayer",
        "TemplateStore",
        "TemplateWatch",
        "UALogger",
        "UATracker",
    ];

    [Fact]
    public void Nobody_leaves_a_task_without_anybody_who_hears_of_its_failure()
    {
        var silent =
            from file in Directory.EnumerateFiles(
                Path.Combine(Repository.Root, "src"),
                "*.cs",
                SearchOption.AllDirectories
            )
            where !Guarded.Contains(Path.GetFileNameWithoutExtension(file))
            where AsyncVoid().IsMatch(File.ReadAllText(file))
            select Path.GetRelativePath(Repository.Root, file);

        Assert.Empty(silent);
    }

    [GeneratedRegex(@"\basync\s+void\b")]
    private static partial Regex AsyncVoid();
}
