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
        let lines = ReadLines(Path.Combine(folder, language, $"{name}.txt"))
        from page in lines.Exists(IsElsewhere)
            ? new[] { (name, LinesHere(lines)), (ShippedFiles.Elsewhere(name), LinesElsewhere(lines)) }
            : [(name, lines)]
        select (
            ShippedFiles.Page(language, page.Item1),
            new PageResponse { Blocks = [.. page.Item2.Select(ReadBlock)] }
        );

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

    private static List<string> ReadLines(string file) =>
        [.. File.ReadLines(file).Where(static line => line.Trim() != "")];

    private static bool IsElsewhere(string line) => line.StartsWith(ElsewhereMark, StringComparison.Ordinal);

    private static IEnumerable<string> LinesHere(List<string> lines) => lines.Where(static line => !IsElsewhere(line));

    private static IEnumerable<string> LinesElsewhere(List<string> lines) =>
        from line in lines.Index()
        where !IsElsewhere(lines.ElementAtOrDefault(line.Index + 1) ?? "")
        select IsElsewhere(line.Item) ? line.Item[ElsewhereMark.Length..] : line.Item;

    private static PageBlock ReadBlock(string line) =>
        line.StartsWith(HeadingMark, StringComparison.Ordinal)
            ? new() { Kind = PageBlockKind.Heading.WrapStringEnum(), Text = line[HeadingMark.Length..].Trim() }
            : new() { Kind = PageBlockKind.Paragraph.WrapStringEnum(), Text = line.Trim() };
}
