/*
 * Finds the values that code and templates hand to texts, and reports those for which some
 * language has no placeholder. FindInCode reads calls of LocMain, FindInTemplates reads
 * UILocLabelBinder elements, and both give Value records with the possible names and keys.
 * Value.IsDropped then compares each record with the texts of one language. C# is searched with
 * patterns, not parsed, so the results depend on how the code is laid out. The sources come from
 * NothingUnreadTest, the classes from NothingUnshownTest.
 */
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Lexaloo.Tests;

/// <summary>A value that is handed to a text has its place there. Else the player never reads it.</summary>
public partial class NothingDroppedTest
{
    /// <summary>The texts of each language, with their other forms, by their keys.</summary>
    private static readonly ILookup<string, string>[] Languages =
    [
        .. Directory
            .GetDirectories(Path.Combine(Repository.Root, "assets/texts"))
            .Select(static folder =>
                Directory
                    .EnumerateFiles(folder, "*.txt", SearchOption.AllDirectories)
                    .SelectMany(static file => Text().Matches(File.ReadAllText(file)))
                    .ToLookup(static match => match.Groups[1].Value, static match => match.Value)
            ),
    ];

    /// <summary>
    /// Has to stay below Languages, as static fields are set in the order in which they are
    /// written. The keys of the first language serve to resolve keys that are put together.
    /// </summary>
    private static readonly string[] Keys = [.. Languages[0].Select(static text => text.Key)];

    private static readonly ILookup<string, string> FilesOf = NothingUnshownTest.Classes.ToLookup(
        static one => one.Name,
        static one => one.File
    );

    [Fact]
    public void Every_value_that_is_handed_to_a_text_has_a_place_in_it()
    {
        var values = FindInCode().Concat(FindInTemplates()).ToList();
        // If a pattern stopped matching, nothing would be found and nothing dropped, and the test
        // would pass blindly. This limit prevents that.
        Assert.True(values.Count > 400, $"Only {values.Count} are found.");
        var dropped = values.Where(static value => Array.Exists(Languages, value.IsDropped)).ToList();
        Assert.True(dropped.Count == 0, "There is no place for\n" + string.Join('\n', dropped));
    }

    /// <summary>
    /// A call with only a key hands over nothing and is skipped. Otherwise values are named by
    /// their place after the key, so the first is {0} and the second {1}; a Named call gives the
    /// names in its second argument instead.
    /// </summary>
    private static IEnumerable<Value> FindInCode() =>
        from file in NothingUnreadTest.Code
        where file.Key.EndsWith(".cs")
        from call in Call().Matches(file.Value)
        let arguments = SplitArguments(file.Value, call.Index + call.Length)
        where arguments.Count > 1
        let keys = FindKeys(arguments[0])
        from name in call.Value.Contains("Named")
            ? Named().Matches(arguments[1]).Select(static match => match.Groups[1].Value)
            : arguments.Skip(1).Select(static (_, place) => $"{place}")
        select new Value(file.Key, [name], keys);

    /// <summary>
    /// Values come from the names in the "values" attribute, split at spaces, and from
    /// LocReplacement elements. A replacementKey is taken as it stands; without one, the names are
    /// derived from propertyName.
    /// </summary>
    private static IEnumerable<Value> FindInTemplates() =>
        from file in NothingUnreadTest.Code
        where file.Key.EndsWith(".xml")
        from binder in XDocument.Parse(file.Value).Descendants("UILocLabelBinder")
        let plain = ValueOf(binder, "values").Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(NamesOf)
        let written = binder
            .Descendants("LocReplacement")
            .Select(static one =>
                ValueOf(one, "replacementKey") is { Length: > 0 } name ? [name] : NamesOf(ValueOf(one, "propertyName"))
            )
        let values = plain.Concat(written).ToList()
        where values.Count > 0
        let keys = FindKeys(binder)
        from names in values
        select new Value(file.Key, names, keys);

    /// <summary>The one that stands there, or those that the nearest view model with the property gives.</summary>
    private static string[] FindKeys(XElement binder)
    {
        if (ValueOf(binder, "locKeyProperty") is not { Length: > 0 } property)
            return [ValueOf(binder, "locKey")];
        // Matches a public or protected member, indented by four spaces, from its first line to
        // the next empty line or a closing brace at the start of a line. Its literals are then
        // searched for keys.
        var member = new Regex(
            $@"^    (?:public|protected)[^=({{;\n]*\b{property}\b(?:.*\n)+?(?=\n|\}})",
            RegexOptions.Multiline
        );
        // Goes outwards from the binder. At each level the names of the child elements and the
        // "model" attribute lead to classes, and the first level whose classes give keys wins. If
        // none does, the value has no keys and can't be reported.
        return binder
            .Ancestors()
            .Select(item => item.Elements().Select(static one => one.Name.LocalName).Append(ValueOf(item, "model")))
            .Select(names =>
                NothingUnshownTest
                    .ClassesIn(string.Join(' ', names))
                    .SelectMany(static name => FilesOf[name])
                    .SelectMany(file => member.Matches(NothingUnreadTest.Code[file]))
                    .SelectMany(static match => FindKeys(match.Value))
                    .ToArray()
            )
            .FirstOrDefault(static keys => keys.Length > 0)
            ?? [];
    }

    /// <summary>Also those that the code puts together.</summary>
    private static string[] FindKeys(string code) =>
        [
            .. Literal()
                .Matches(code)
                .SelectMany(static match =>
                {
                    // "SCORE_{kind}" becomes SCORE_\w* and stands for each known key that fits. A
                    // literal without holes is taken as a key even if there is no such text;
                    // IsDropped sorts it out later.
                    var key = Hole().Replace(match.Value, @"\w*").Trim('"');
                    return key.Contains('*') ? Keys.Where(one => Regex.IsMatch(one, $"^{key}$")) : [key];
                }),
        ];

    private static string ValueOf(XElement element, string name) => element.Attribute(name)?.Value ?? "";

    /// <summary>PlayerName is playerName in a text, or name.</summary>
    private static string[] NamesOf(string property) =>
        [
            .. Enumerable
                .Range(0, property.Length)
                .Where(place => char.IsUpper(property[place]))
                .Select(place => char.ToLowerInvariant(property[place]) + property[(place + 1)..]),
        ];

    /// <summary>
    /// Expects start just behind the opening parenthesis of a call and returns at the one that
    /// closes it. Commas inside quotes or inner brackets don't split: "key, Max(a, b))" gives "key"
    /// and " Max(a, b)".
    /// </summary>
    private static List<string> SplitArguments(string code, int start)
    {
        var (found, depth, isQuoted) = (new List<string>(), 0, false);
        for (var i = start; ; i++)
        {
            if (code[i] == '"')
                isQuoted = !isQuoted;
            else if (isQuoted)
                continue;
            else if (code[i] is '(' or '[' or '{')
                depth++;
            else if (depth > 0 && code[i] is ')' or ']' or '}')
                depth--;
            else if (code[i] is ')' || depth == 0 && code[i] is ',')
            {
                found.Add(code[start..i]);
                start = i + 1;
                if (code[i] is ')')
                    return found;
            }
        }
    }

    /// <summary>
    /// A text is a key at the start of a line, whatever follows up to the colon, and the indented
    /// lines below. Matches with the same key come together in the lookup.
    /// </summary>
    [GeneratedRegex(@"^(\w+)[^:\n]*:.*(?:\n[ \t]+.*)*", RegexOptions.Multiline)]
    private static partial Regex Text();

    [GeneratedRegex(@"\bLocMain\.(?:Named)?Text\(")]
    private static partial Regex Call();

    [GeneratedRegex("""\["(\w+)["]\] =""")]
    private static partial Regex Named();

    [GeneratedRegex("""(?:\+\s*)?"(?:\w|\{[^{}"]*\})+"(?:\s*\+)?""")]
    private static partial Regex Literal();

    /// <summary>What is put into a literal, and what is added to it.</summary>
    [GeneratedRegex("""\{[^{}]*\}|\+\s*"|"\s*\+""")]
    private static partial Regex Hole();

    /// <param name="Names">What it may be called in a text.</param>
    /// <param name="Keys">Texts that take turns, such as one for a single thing and one for many: one has the place.</param>
    private sealed record Value(string File, string[] Names, string[] Keys)
    {
        /// <summary>
        /// Keys without a text don't count. One place in one of the texts is enough: with the names
        /// playerName and name, "{name} won" keeps the value.
        /// </summary>
        public bool IsDropped(ILookup<string, string> texts)
        {
            string[] known = [.. Keys.SelectMany(key => texts[key])];
            return known.Length > 0
                && !Array.Exists(known, text => Array.Exists(Names, name => text.Contains($"{{{name}}}")));
        }

        public override string ToString() => $"{{{Names[0]}}} of {File} in {string.Join(", ", Keys)}";
    }
}
