/*
 * Keeps the references between the projects under src pointing one way. The test reads the
 * ProjectReference entries of each project file and reports those that MayUse doesn't allow.
 */
using System.Xml.Linq;

namespace Lexaloo.Tests;

/// <summary>A project may use only what stands before it.</summary>
public class LayersTest
{
    // Where less is allowed than what stands before: what a server or a tool uses too knows no engine.
    private static readonly Dictionary<string, string[]> MayUseOnly = new()
    {
        ["Kit"] = [],
        ["Common"] = ["Kit"],
        ["Simulation"] = ["Kit", "Common"],
        ["Services"] = ["Kit"],
        ["Wire"] = ["Kit", "Common", "Simulation", "Services"],
        ["Backend"] = ["Kit", "Common", "Simulation", "Services", "Wire"],
        ["App"] = ["Kit", "Common", "Simulation", "Services", "Wire"],
        ["Game"] = ["Kit", "Common", "Simulation", "Services", "Wire", "App"],
    };

    [Fact]
    public void Projects_use_only_what_stands_before_them()
    {
        var projects = Directory.GetFiles(
            Path.Combine(Repository.Root, "src"),
            "*.csproj",
            SearchOption.AllDirectories
        );
        // With an empty list for Kit, a reference to Common would read "Kit uses Common".
        // Backslashes are replaced because only Windows takes them as separators.
        var upward =
            from project in projects
            let name = Path.GetFileNameWithoutExtension(project)
            from reference in XDocument.Load(project).Descendants("ProjectReference")
            let used = Path.GetFileNameWithoutExtension(reference.Attribute("Include")!.Value.Replace('\\', '/'))
            where !MayUse(name).Contains(used)
            select $"{name} uses {used}";

        Assert.Equal(Projects.InOrder.Order(), projects.Select(Path.GetFileNameWithoutExtension).Order());
        Assert.Empty(upward);
    }

    /// <summary>
    /// An entry in MayUseOnly replaces the general rule. TakeWhile stops only at the project's own
    /// name, so one missing from InOrder might use everything; the comparison of both lists in the
    /// test rules that out.
    /// </summary>
    private static IEnumerable<string> MayUse(string project) =>
        MayUseOnly.GetValueOrDefault(project) ?? Projects.InOrder.TakeWhile(earlier => earlier != project);
}
