using System.Buffers.Binary;
using System.IO.Compression;
using Lexaloo.Simulation.Words;

namespace Lexaloo.ContentTool;

/// <summary>Turns each word list into the graph that the game reads.</summary>
public static class WordGraphs
{
    private const string Ending = ".txt.gz";

    public static void Make(SourceFolder source, MadeFolder made)
    {
        // The longest lists first, so that no core waits for one at the end.
        var lists = source.Files("words", "*" + Ending).OrderByDescending(file => new FileInfo(file).Length);
        Parallel.ForEach(lists.ToList(), list =>
        {
            var name = Path.GetFileName(list)[..^Ending.Length];
            var code = name.Split('_')[0];
            var alphabet = source.PathOf($"alphabets/alphabet_{code}.json");
            if (!File.Exists(alphabet))
                throw new ContentException(list, 1, $"The words need an alphabet, {alphabet}.");
            var language = Alphabets.Read(alphabet);
            // A part of a language is what the game's own players know.
            Make(name, name == code ? [] : [.. ImpoliteWords.Read(source, code)]);
            // Where there is none, they know those in "known", as most people do, but no coarse ones.
            var known = source.PathOf($"known/{name}{Ending}");
            if (File.Exists(known))
                Make(
                    $"{name}_opponents",
                    [.. ImpoliteWords.Read(source, code), .. ReadLines(list).Except(ReadLines(known))]
                );

            void Make(string graphName, HashSet<string> unknown)
            {
                var graph = WordGraphBuilder.Build(ReadWords(list, language, unknown));
                made.Write(
                    $"dictionaries/wordgraph_{graphName}",
                    WordGraphSerializer.SerializeWordGraphBinary(graph, Alphabet.Of(language))
                );
            }
        });
    }

    internal static string[] ReadLines(string list)
    {
        using var text = new StreamReader(Decompress(File.ReadAllBytes(list)));
        return text.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries);
    }

    private static byte[][] ReadWords(string list, LocLanguage language, HashSet<string> unknown)
    {
        var words = new List<byte[]>();
        var count = 0;
        try
        {
            using var lines = new StreamReader(Decompress(File.ReadAllBytes(list)));
            for (; lines.ReadLine() is { } line; count++)
            {
                if (!unknown.Contains(line))
                    words.Add(ReadWord(line, language));
            }
            return words.Count > 0 ? [.. words] : throw new InvalidDataException("The list is empty.");
        }
        catch (InvalidDataException error)
        {
            throw new ContentException(list, count + 1, error.Message);
        }
    }

    internal static MemoryStream Decompress(byte[] file)
    {
        var text = new MemoryStream();
        using (var gzip = new GZipStream(new MemoryStream(file), CompressionMode.Decompress))
            gzip.CopyTo(text);
        text.Position = 0;
        // What is cut off decompresses without an error, so only the length at the end of the file tells.
        return file.Length >= 4 && BinaryPrimitives.ReadUInt32LittleEndian(file.AsSpan()[^4..]) == text.Length
            ? text
            : throw new InvalidDataException("The file is cut off.");
    }

    private static byte[] ReadWord(string text, LocLanguage language)
    {
        if (text.Length == 0)
            throw new InvalidDataException("The line is empty.");
        var word = new byte[text.Length];
        for (var i = 0; i < word.Length; i++)
            word[i] = language.GetLetterByText(text[i]) is { IsBlankTile: false } letter
                ? letter.WordIndex
                : throw new InvalidDataException(
                    $"The alphabet '{language.LanguageName}' lacks the '{text[i]}' of {text}."
                );
        return word;
    }
}
