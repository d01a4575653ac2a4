using Lexaloo.Common.Enumerations;
using Lexaloo.Wire;

namespace Lexaloo.App;

/// <summary>
/// Reads the pages that come with the game. A line that begins with "# " is a heading, each other one a paragraph.
/// </summary>
/// <param name="folder">Has a folder for each language.</param>
internal sealed class PagePacker(string folder)
{
    private const string HeadingMark = "# ";

    public IEnumerable<(string Path, PageResponse Page)> Pages =>
        from language in Locales.ByLanguage.Keys
        from name in NamesIn(language)
        select (ShippedFiles.Page(language, name), Read(Path.Combine(folder, language, $"{name}.txt")));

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

    private static PageResponse Read(string file) =>
        new() { Blocks = [.. File.ReadLines(file).Where(static line => line.Trim() != "").Select(ReadBlock)] };

    private static PageBlock ReadBlock(string line) =>
        line.StartsWith(HeadingMark, StringComparison.Ordinal)
            ? new() { Kind = PageBlockKind.Heading.WrapStringEnum(), Text = line[HeadingMark.Length..].Trim() }
            : new() { Kind = PageBlockKind.Paragraph.WrapStringEnum(), Text = line.Trim() };
}
