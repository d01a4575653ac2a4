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
        {
            var list = File.ReadAllBytes(source.PackageFile(Package, $"{language}.json"));
            made.Write($"bad-words/{language}.txt", string.Join('\n', JsonSerializer.Deserialize<string[]>(list)!));
        }
    }
}
