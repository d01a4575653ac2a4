using Lexaloo.Common.Enumerations;
using Lexaloo.Wire;

namespace Lexaloo.App;

/// <summary>
/// Reads the pages that come with the game. A line that begins with "# " is a heading, each other one a paragraph. One that
/// begins with "@ " takes the place of the line before it in a page of its own, for players of a server elsewhere.
/// </summary>
/// <param name="folder">Has a folder for each language.</param>
internal sealed class PagePacker(string folder)
{
    private const string HeadingMark = "# ";
    private const string ElsewhereMark = "@ ";

    public IEnumerable<(string Path, PageResponse Page)> Pages =>
        from language in Locales.ByLanguage.Keys
        from name in NamesIn(language)
        from version in Read(name, Path.Combine(folder, language, $"{name}.txt"))
        select (ShippedFiles.Page(language, version.Name), version.Page);

    public IEnumerable<PackProblem> Check()
    {
        var all = Locales.ByLanguage.Keys.SelectMany(NamesIn).Distinct().ToList();
        return from language in Locales.ByLanguage.Keys
            from name in all.Except(NamesIn(language))
            select new PackProblem(Path.Combine(folder, language), 1, $"the page {name}.txt is missing");
    }

    private IEnumerable<string> NamesIn(string language) =>
        Directory.Exists(Path.Combine(folder, language))
            ? Directory
                .EnumerateFiles(Path.Combine(folder, language), "*.txt")
                .Select(Path.GetFileNameWithoutExtension)
                .Order()!
            : [];

    private static IEnumerable<(string Name, PageResponse Page)> Read(string name, string file)
    {
        var (here, elsewhere) = (new List<string>(), new List<string>());
        foreach (var line in File.ReadLines(file).Where(static line => line.Trim() != ""))
        {
            if (line.StartsWith(ElsewhereMark, StringComparison.Ordinal) && elsewhere.Count > 0)
            {
                elsewhere[^1] = line[ElsewhereMark.Length..];
                continue;
            }
            here.Add(line);
            elsewhere.Add(line);
        }
        yield return (name, MakePage(here));
        if (!elsewhere.SequenceEqual(here))
            yield return (ShippedFiles.Elsewhere(name), MakePage(elsewhere));
    }

    private static PageResponse MakePage(IEnumerable<string> lines) => new() { Blocks = [.. lines.Select(ReadBlock)] };

    private static PageBlock ReadBlock(string line) =>
        line.StartsWith(HeadingMark, StringComparison.Ordinal)
            ? new() { Kind = PageBlockKind.Heading.WrapStringEnum(), Text = line[HeadingMark.Length..].Trim() }
            : new() { Kind = PageBlockKind.Paragraph.WrapStringEnum(), Text = line.Trim() };
}
