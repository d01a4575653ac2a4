/*
 * Checks that a line reader puts lines together from pieces of any size and gives up lines that
 * are too long. The reader keeps an unfinished line between calls, so the pieces must be passed in
 * order.
 */
using System.Text;
using Brisko.Plenk.Services.Common;

namespace Lexaloo.Tests.Services;

public class LineReaderTest
{
    private const int LongestLine = 100;

    private readonly LineReader _reader = new(LongestLine);

    [Fact]
    public void Lines_come_whole_however_the_bytes_are_cut()
    {
        // Pieces of one byte cut through "ç" and the die. Empty lines are kept, and so is the
        // carriage return.
        var bytes = "pong\n\nipub type:chat msg:ça 🎲 va\r\nlast\n"u8.ToArray();
        string[] expected = ["pong", "", "ipub type:chat msg:ça 🎲 va\r", "last"];

        for (var size = 1; size <= bytes.Length; size++)
            Assert.Equal(expected, bytes.Chunk(size).SelectMany(Read));
    }

    [Fact]
    public void A_line_without_end_is_given_up_and_the_next_one_is_read()
    {
        var longest = new string('a', LongestLine);

        Assert.Equal([longest], Read(Encoding.UTF8.GetBytes($"{longest}\n")));
        // The 101st byte without a line feed is one too many. All up to the next line feed is
        // dropped, "end of it" included.
        Assert.Empty(Read(Encoding.UTF8.GetBytes($"{longest}a")));
        for (var more = 0; more < 5; more++)
            Assert.Empty(Read(Encoding.UTF8.GetBytes(longest)));
        Assert.Equal(["pong"], Read("end of it\npong\n"u8.ToArray()));
    }

    private List<string> Read(byte[] piece)
    {
        var lines = new List<string>();
        ReadOnlySpan<byte> arrived = piece;
        // Each call moves the span past what it has used, until null says that no whole line is
        // left.
        while (_reader.Read(ref arrived) is { } line)
            lines.Add(line);
        return lines;
    }
}
