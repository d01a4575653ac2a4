using System.Text.Json;

namespace Lexaloo.ContentTool;

/// <summary>What players' messages are cleared of, a word or phrase a line, for each language of the game.</summary>
public static class BadWords
{
    private const string Package = "naughty-words";

    private static readonly string[] Languages = ["de", "en", "es", "fr", "it", "pt"];

    public static void Make(SourceFolder source, MadeFolder made)
    {
        foreach (var language in Languages)
            made.Write($"bad-words/{language}.txt", string.Join('\n', ReadAll(source, language)));
    }

    /// <summary>Those of letters alone, in capitals.</summary>
    internal static IEnumerable<string> Read(SourceFolder source, string language) =>
        ReadAll(source, language)
            .Select(static word => word.ToUpperInvariant())
            .Where(static word => word.All(char.IsLetter));

    /// <summary>Without those that "harmless" names: everyday words, whose second sense few think of.</summary>
    private static string[] ReadAll(SourceFolder source, string language)
    {
        var words = JsonSerializer.Deserialize<string[]>(
            File.ReadAllBytes(source.PackageFile(Package, $"{language}.json"))
        )!;
        var list = source.PathOf($"harmless/{language}.txt");
        var harmless = File.ReadAllLines(list);
        if (Array.FindIndex(harmless, word => !words.Contains(word)) is >= 0 and var line)
            throw new ContentException(list, line + 1, $"{harmless[line]} isn't among the bad words.");
        return [.. words.Except(harmless)];
    }
}
