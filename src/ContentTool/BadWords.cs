using System.Text.Json;

namespace Lexaloo.ContentTool;

/// <summary>
/// What players' messages are cleared of, a word or phrase a line, for each language of the game; and what stays in them,
/// since it is an everyday word there, whatever it means in another language.
/// </summary>
public static class BadWords
{
    private const string Package = "naughty-words";

    private static readonly string[] Languages = ["de", "en", "es", "fr", "it", "pt"];

    public static void Make(SourceFolder source, MadeFolder made)
    {
        var all = Languages.SelectMany(language => ReadBad(source, language)).ToArray();
        foreach (var language in Languages)
        {
            var list = source.PathOf($"harmless/{language}.txt");
            var harmless = File.ReadAllLines(list);
            if (
                Array.FindIndex(harmless, phrase => !Array.Exists(all, word => IsIn(phrase, word))) is >= 0 and var line
            )
                throw new ContentException(list, line + 1, $"There is no bad word in {harmless[line]}.");
            made.Write($"harmless-words/{language}.txt", string.Join('\n', harmless));
            made.Write($"bad-words/{language}.txt", string.Join('\n', ReadAll(source, language)));
        }
    }

    /// <summary>Those of letters alone, in capitals.</summary>
    internal static IEnumerable<string> Read(SourceFolder source, string language) =>
        ReadAll(source, language)
            .Select(static word => word.ToUpperInvariant())
            .Where(static word => word.All(char.IsLetter));

    /// <summary>Without those that "harmless" names: everyday words, whose second sense few think of.</summary>
    private static IEnumerable<string> ReadAll(SourceFolder source, string language) =>
        ReadBad(source, language).Except(File.ReadAllLines(source.PathOf($"harmless/{language}.txt")));

    /// <summary>The package has single forms of most words; "insults" has the others, with a * for any letters.</summary>
    private static IEnumerable<string> ReadBad(SourceFolder source, string language) =>
        JsonSerializer
            .Deserialize<string[]>(File.ReadAllBytes(source.PackageFile(Package, $"{language}.json")))!
            .Union(File.ReadAllLines(source.PathOf($"insults/{language}.txt")));

    private static bool IsIn(string phrase, string word) =>
        $" {phrase} ".Contains($" {word} ", StringComparison.OrdinalIgnoreCase);
}
