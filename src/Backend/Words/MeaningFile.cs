using System.Globalization;
using System.Text;

namespace Lexaloo.Backend;

/// <summary>
/// The lexicon of English words, a line each in the order of the words. It is searched where it lies, since few of them are
/// ever asked for.
/// </summary>
internal sealed class MeaningFile(BackendContent content)
{
    private const string Path = "dictionaries/meanings_en";

    /// <summary>Some thousand words. People often say one in eight.</summary>
    private const int PlaceSize = 60_000;

    /// <param name="word">In capital letters.</param>
    public MeaningLine? Find(string word)
    {
        using var file = content.Open(Path);
        // The line begins between these.
        var (low, high) = (0L, file?.Length ?? 0);
        while (low < high)
        {
            var middle = (low + high) / 2;
            var start = StartOfLine(file!, middle);
            var order = start < high ? string.CompareOrdinal(word, ReadUntil(file!, '\t')) : -1;
            if (order == 0)
                return Parse($"{word}\t{ReadUntil(file!, '\n')}");
            if (order < 0)
                high = middle;
            else
                low = start + 1;
        }
        return null;
    }

    /// <summary>Some neighbours anywhere in the lexicon.</summary>
    public List<MeaningLine> LookAround(Random chance)
    {
        var lines = new List<MeaningLine>();
        using var file = content.Open(Path);
        if (file == null)
            return lines;
        var place = StartOfLine(file, chance.NextInt64(Math.Max(1, file.Length - PlaceSize)));
        while (file.Position < Math.Min(place + PlaceSize, file.Length))
            lines.Add(Parse(ReadUntil(file, '\n')));
        return lines;
    }

    private static MeaningLine Parse(string line)
    {
        var fields = line.Split('\t');
        return new MeaningLine(
            fields[0],
            fields[1] == "" ? null : float.Parse(fields[1], CultureInfo.InvariantCulture),
            fields[2],
            fields[3],
            fields[4..].Select(part => part.Split('|')).ToDictionary(part => part[0], part => part[1..].ToList())
        );
    }

    /// <summary>Goes to the first line that begins there or behind.</summary>
    private static long StartOfLine(Stream file, long place)
    {
        file.Position = Math.Max(0, place - 1);
        if (place > 0)
            ReadUntil(file, '\n');
        return file.Position;
    }

    private static string ReadUntil(Stream file, char end)
    {
        var bytes = new List<byte>();
        while (file.ReadByte() is var next && next >= 0 && next != end)
            bytes.Add((byte)next);
        return Encoding.UTF8.GetString([.. bytes]);
    }
}
