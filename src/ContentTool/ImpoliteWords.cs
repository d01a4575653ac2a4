using System.Text.RegularExpressions;

namespace Lexaloo.ContentTool;

/// <summary>What players may lay, but the game itself never does: bad words, and those that the lists in "impolite" name.</summary>
public static class ImpoliteWords
{
    public static void Make(SourceFolder source, MadeFolder made)
    {
        var lists = source.Files("impolite", "*.txt").Select(static list => Path.GetFileNameWithoutExtension(list));
        Parallel.ForEach(lists.ToList(), language =>
            made.Write($"dictionaries/impolite_{language}.txt", string.Join('\n', Read(source, language)))
        );
    }

    /// <summary>In capitals, each once.</summary>
    internal static IReadOnlyList<string> Read(SourceFolder source, string language)
    {
        var list = source.PathOf($"impolite/{language}.txt");
        var patterns = File.ReadAllLines(list);
        using var words = new StreamReader(
            WordGraphs.Decompress(File.ReadAllBytes(source.PathOf($"words/{language}.txt.gz")))
        );
        var named = Find(words.ReadToEnd().Split('\n'), patterns);
        if (Array.FindIndex(patterns, pattern => Find(named, [pattern]).Count == 0) is >= 0 and var line)
            throw new ContentException(list, line + 1, $"No word is like {patterns[line]}.");
        return [.. named.Union(BadWords.Read(source, language))];
    }

    /// <param name="patterns">In which a * stands for any letters.</param>
    private static List<string> Find(IEnumerable<string> words, string[] patterns)
    {
        // One expression for all would grow too large.
        Regex[] forms = [.. patterns.Chunk(100).Select(MakeForm)];
        return [.. words.Where(word => Array.Exists(forms, form => form.IsMatch(word)))];
    }

    private static Regex MakeForm(string[] patterns)
    {
        var any = string.Join('|', patterns.Select(static pattern => pattern.Replace("*", ".*")));
        return new Regex($"^({any})$", RegexOptions.NonBacktracking);
    }
}
