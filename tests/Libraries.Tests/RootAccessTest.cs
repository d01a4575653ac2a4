using System.Text.RegularExpressions;

namespace Lexaloo.Tests;

public partial class RootAccessTest
{
    [Fact]
    public void Managers_are_reached_by_name_only_from_what_shows_or_reports()
    {
        var callers =
            from file in Directory.EnumerateFiles(
                Path.Combine(Repository.Root, "src"),
                "*.cs",
                SearchOption.AllDirectories
            )
            where File.ReadAllText(file).Contains("ModelRoot.") && !MayCall().IsMatch(Path.GetFileName(file))
            select Path.GetRelativePath(Repository.Root, file);
        Assert.Empty(callers);
    }

    // Large classes are cut into files such as GameboardViewModel.Commands.cs.
    [GeneratedRegex(
        "(ViewModel|ViewModelBase|BinderBase|WidgetBase|PrefabResolver|SectionHeader|IconVisibility|Taxonomy|ModelRoot)(\\.\\w+)?\\.cs$"
    )]
    private static partial Regex MayCall();
}
