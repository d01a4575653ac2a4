using System.Xml.Linq;

namespace Lexaloo.Tests;

/// <summary>A project may use only what stands before it.</summary>
public class LayersTest
{
    private static readonly Dictionary<string, string[]> MayUse = new()
    {
        ["Lightbox"] = [],
        ["Kit"] = [],
        ["Common"] = ["Kit"],
        ["Kit.Engine"] = ["Kit", "Common", "Lightbox"],
        ["Simulation"] = ["Kit", "Common"],
        ["Services"] = ["Kit"],
        ["ContentTool"] = ["Lightbox", "Kit", "Common", "Kit.Engine", "Simulation", "Services"],
        ["Client"] = ["Lightbox", "Kit", "Common", "Kit.Engine", "Simulation", "Services", "ContentTool"],
    };

    [Fact]
    public void Projects_use_only_what_stands_before_them()
    {
        var projects = Directory.GetFiles(
            Path.Combine(Repository.Root, "src"),
            "*.csproj",
            SearchOption.AllDirectories
        );
        var upward =
            from project in projects
            let name = Path.GetFileNameWithoutExtension(project)
            from reference in XDocument.Load(project).Descendants("ProjectReference")
            let used = Path.GetFileNameWithoutExtension(reference.Attribute("Include")!.Value.Replace('\\', '/'))
            where !MayUse.TryGetValue(name, out var allowed) || !allowed.Contains(used)
            select $"{name} uses {used}";

        Assert.Equal(MayUse.Keys.Order(), projects.Select(Path.GetFileNameWithoutExtension).Order());
        Assert.Empty(upward);
    }
}
