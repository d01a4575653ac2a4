using System.IO.Compression;

namespace Lexaloo.ContentTool;

/// <summary>The hidden words of the daily puzzle, a line each. Players must be able to write them.</summary>
public static class PuzzleWords
{
    private const string List = "words/daily-puzzle.txt";
    private const int Letters = 5;

    public static void Make(SourceFolder source, MadeFolder made)
    {
        var path = source.PathOf(List);
        var lines = File.ReadAllLines(path);
        var known = ReadEnglish(source);
        var seen = new HashSet<string>();
        foreach (var (index, word) in lines.Index())
        {
            if (word.Length != Letters || !known.Contains(word))
                throw new ContentException(path, index + 1, $"{word} is no English word of {Letters} letters.");
            if (!seen.Add(word))
                throw new ContentException(path, index + 1, $"{word} stands there twice.");
        }
        made.Write(List, string.Join('\n', lines));
    }

    private static HashSet<string> ReadEnglish(SourceFolder source)
    {
        using var file = File.OpenRead(source.PathOf("words/en.txt.gz"));
        using var text = new StreamReader(new GZipStream(file, CompressionMode.Decompress));
        return [.. text.ReadToEnd().ToUpperInvariant().Split('\n', StringSplitOptions.TrimEntries)];
    }
}
