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

    private static string[] ReadAll(SourceFolder source, string language) =>
        JsonSerializer.Deserialize<string[]>(File.ReadAllBytes(source.PackageFile(Package, $"{language}.json")))!;
}
