using System.Globalization;
using System.Text.RegularExpressions;
using Brisko.Content.QLocalization;

namespace Lexaloo.App;

/// <summary>
/// Reads files of texts: on each line a key and its text, with labels of the text in parentheses behind the key. An
/// indented line is another form of the text above, for replacements with its labels.
/// </summary>
internal sealed partial class TextReader(Action<PackProblem> report)
{
    private const string PackageMark = "package: ";

    /// <summary>The texts of all files that were read, by package and key.</summary>
    public Dictionary<string, Dictionary<string, WrittenText>> Packages { get; } = [];

    public void Read(string file)
    {
        var lines = File.ReadAllLines(file);
        var package = "Main";
        var first = 0;
        if (lines is [var mark, ..] && mark.StartsWith(PackageMark, StringComparison.Ordinal))
            (package, first) = (mark[PackageMark.Length..].Trim(), 1);
        if (!Packages.TryGetValue(package, out var texts))
            Packages.Add(package, texts = []);
        for (var i = first; i < lines.Length; )
        {
            var start = i++;
            if (string.IsNullOrWhiteSpace(lines[start]) || lines[start][0] == '#')
                continue;
            while (i < lines.Length && lines[i] is [' ' or '\t', ..] && !string.IsNullOrWhiteSpace(lines[i]))
                i++;
            if (ReadText(lines.AsSpan(start, i - start), new Place(file, start + 1)) is not var (key, text))
                continue;
            if (!texts.TryAdd(key, text))
                report(text.Place.Say($"{key} has a text already: {texts[key].Place}"));
        }
    }

    private (string Key, WrittenText Text)? ReadText(ReadOnlySpan<string> lines, Place place)
    {
        if (Split(lines[0]) is not var (head, value) || Head().Match(head) is not { Success: true } match)
        {
            report(place.Say("a key, a colon and a text are expected"));
            return null;
        }
        var names = Placeholder().Matches(value).Select(static found => found.Groups[1].Value).Distinct().ToArray();
        // Numbers stand where they say; names are counted.
        var named = Array.FindAll(names, static name => !char.IsDigit(name[0]));
        if (named.Length > 0 && named.Length < names.Length)
            report(place.Say("placeholders are either numbers or names"));
        var forms = new List<LocVariationEntry>();
        for (var i = 1; i < lines.Length; i++)
        {
            var there = place with { Line = place.Line + i };
            if (Split(lines[i].Trim()) is not var (labels, form))
                report(there.Say("labels, a colon and another form of the text are expected"));
            else if (ReadLabels(labels, there) is { } read)
                forms.Add(new LocVariationEntry(read, Numbered(form, named)));
        }
        var text = new LocString
        {
            Value = Numbered(value, named),
            Attributes = ReadLabels(match.Groups[2].Value, place) is [var own] ? own : default,
            Variations = [.. forms],
            NamedParameters = named.Index().ToDictionary(static item => item.Item, static item => item.Index),
        };
        return (match.Groups[1].Value, new WrittenText(text, names, place));
    }

    // One set of labels for each replacement, with commas between them.
    private LocStringAttributes[]? ReadLabels(string text, Place place)
    {
        var read = text.Split(',').Select(TextLabels.Read).ToArray();
        if (read.All(static labels => labels is not null))
            return [.. read.OfType<LocStringAttributes>()];
        report(place.Say($"{text} are no labels"));
        return null;
    }

    private static (string Before, string After)? Split(string line) =>
        line.IndexOf(':') is > 0 and var colon ? (line[..colon].Trim(), line[(colon + 1)..].Trim()) : null;

    private static string Numbered(string text, string[] names)
    {
        text = text.Replace(@"\n", "\n", StringComparison.Ordinal);
        foreach (var (index, name) in names.Index())
            text = text.Replace($"{{{name}}}", string.Create(CultureInfo.InvariantCulture, $"{{{index}}}"));
        return text;
    }

    [GeneratedRegex(@"^([\w.-]+)(?:\s*\(([\w\s]*)\))?$")]
    private static partial Regex Head();

    [GeneratedRegex(@"\{([\w.]+)\}")]
    private static partial Regex Placeholder();
}
