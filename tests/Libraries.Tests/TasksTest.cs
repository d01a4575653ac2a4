using System.Text.RegularExpressions;

namespace Lexaloo.Tests;

/// <summary>What goes wrong in a task that nobody awaits is told by <c>DoNotAwait</c>; "async void" has no such word.</summary>
public partial class TasksTest
{
    [Fact]
    public void No_feature_leaves_a_task_without_anybody_who_hears_of_its_failure()
    {
        var silent =
            from feature in Projects.Features
            from file in Directory.GetFiles(
                Path.Combine(Repository.Root, "src", feature),
                "*.cs",
                SearchOption.AllDirectories
            )
            where AsyncVoid().IsMatch(File.ReadAllText(file))
            select Path.GetRelativePath(Repository.Root, file);

        Assert.Empty(silent);
    }

    [GeneratedRegex(@"\basync\s+void\b")]
    private static partial Regex AsyncVoid();
}
