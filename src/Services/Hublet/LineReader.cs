using System.Buffers;
using System.Text;
using Brisko.Core.QLogger;

namespace Brisko.Plenk.Services.Hublet;

/// <summary>Puts the lines of one connection together from the pieces in which they arrive.</summary>
internal sealed class LineReader
{
    /// <summary>In bytes: a line without end may not fill the memory.</summary>
    public const int LongestLine = 1024 * 1024;

    private readonly ArrayBufferWriter<byte> begun = new();
    private bool isTooLong;

    /// <summary>Takes the next line off the front of what has arrived.</summary>
    /// <returns>Null once no whole line is left; the beginning of the next one is kept.</returns>
    public string? Read(ref ReadOnlySpan<byte> arrived)
    {
        while (!arrived.IsEmpty)
        {
            var end = arrived.IndexOf((byte)'\n');
            Add(end < 0 ? arrived : arrived[..end]);
            arrived = end < 0 ? [] : arrived[(end + 1)..];
            if (end < 0)
                break;
            if (!isTooLong)
                return Take();
            isTooLong = false;
        }
        return null;
    }

    private void Add(ReadOnlySpan<byte> piece)
    {
        if (isTooLong)
            return;
        if (begun.WrittenCount + piece.Length <= LongestLine)
        {
            begun.Write(piece);
            return;
        }
        Log<LineReader>.Error("Dropped a line that is longer than {0} bytes.", LongestLine);
        begun.ResetWrittenCount();
        isTooLong = true;
    }

    private string Take()
    {
        var line = Encoding.UTF8.GetString(begun.WrittenSpan);
        begun.ResetWrittenCount();
        return line;
    }
}
