/*
 * Runs Bidirectional and LineBreaks over the conformance files, in which each line is one case.
 * Lines unpacks a file, and RunsAsAsked or Broken turns a case into text, runs the code on it and
 * compares or rewrites the result in the notation of the file. The number of cases is checked
 * first, so that a cut or empty file can't pass, and at most ten failing lines are shown.
 */
using System.Globalization;
using System.IO.Compression;
using System.Text;
using Lightbox.Typesetting;

namespace Lexaloo.Tests.Text;

/// <summary>The conformance tests that come with the Unicode Character Database 15.0 (licence: content/licences/unicode.txt).</summary>
public class UnicodeTest
{
    [Fact]
    public void Levels_and_visual_order_are_those_of_the_bidirectional_conformance_test()
    {
        var lines = Lines("BidiCharacterTest").Where(line => line.Length > 0 && line[0] != '#').ToList();

        Assert.Equal(91707, lines.Count);
        Assert.Empty(lines.Where(line => !RunsAsAsked(line)).Take(10));
    }

    [Fact]
    public void Lines_may_end_where_the_line_break_conformance_test_says()
    {
        var lines = Lines("LineBreakTest").ToList();

        Assert.Equal(7654, lines.Count);
        Assert.Empty(lines.Where(line => line != Broken(line)).Take(10));
    }

    private static bool RunsAsAsked(string line)
    {
        // The fields are the code points, the direction of the paragraph, its resolved level, the
        // level of each character and the visual order.
        var fields = line.Split(';');
        var characters = fields[0].Split(' ').Select(Parse).ToList();
        var text = string.Concat(characters.Select(char.ConvertFromUtf32));
        // Levels are found for UTF-16 units but asked for by character. A character above FFFF
        // takes two units, so one that follows it at the start has index 1 and start 2.
        var starts = new int[characters.Count];
        for (var i = 1; i < starts.Length; i++)
            starts[i] = starts[i - 1] + char.ConvertFromUtf32(characters[i - 1]).Length;

        var units = new byte[text.Length];
        // A 2 asks for the direction to be found from the text, hence null; 0 and 1 prescribe the
        // level.
        var own = Bidirectional.Resolve(text, units, fields[1] == "2" ? null : byte.Parse(fields[1]));

        var asked = fields[3].Split(' ');
        // An x marks a character for which no level is asked. It is copied, so that it always
        // matches, and is left out of the order below.
        var levels = starts.Select((start, i) => asked[i] == "x" ? "x" : units[start].ToString());
        var order = Enumerable.Range(0, starts.Length).Where(i => asked[i] != "x").ToArray();
        Bidirectional.Reorder(order.AsSpan(), i => units[starts[i]]);
        return own == byte.Parse(fields[2]) && levels.SequenceEqual(asked) && string.Join(' ', order) == fields[4];
    }

    private static string Broken(string line)
    {
        // Marks and code points alternate, beginning with a mark, so the characters have the odd
        // indexes. The whole line is compared later, so the file may hold no remarks.
        var characters = line.Split(' ').Where((_, i) => i % 2 == 1).Select(Parse).ToList();
        var text = string.Concat(characters.Select(char.ConvertFromUtf32));
        var before = new bool[text.Length];
        LineBreaks.Find(text, before);

        var result = new StringBuilder("×");
        var index = 0;
        foreach (var character in characters)
        {
            index += char.ConvertFromUtf32(character).Length;
            // The array has no entry for the end of the text, where a break is always expected.
            // That test must come first, or the index would be out of range.
            result.Append($" {character:X4} {(index == text.Length || before[index] ? '÷' : '×')}");
        }
        return result.ToString();
    }

    private static int Parse(string character) => int.Parse(character, NumberStyles.HexNumber);

    /// <summary>
    /// Reads only as the caller asks for lines; the file is closed when the enumeration ends.
    /// </summary>
    private static IEnumerable<string> Lines(string name)
    {
        var path = Path.Combine(Repository.Root, "tests/Lightbox.Tests/Text/Unicode", name + ".txt.gz");
        using var reader = new StreamReader(new GZipStream(File.OpenRead(path), CompressionMode.Decompress));
        while (reader.ReadLine() is { } line)
            yield return line;
    }
}
