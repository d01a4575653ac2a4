using System.Buffers;
using System.Text;
using Brisko.Core.QLogger;

namespace Brisko.Plenk.Services.Common;

/// <summary>
/// Puts lines of UTF-8 together from the pieces in which they arrive. Lines end with a line feed: what follows the last
/// one is no line yet.
/// </summary>
/// <param name="longestLine">In bytes. A longer line is left out, so that one without end can't fill the memory.</param>
internal sealed class LineReader(int longestLine = int.MaxValue)
{
    private readonly ArrayBufferWriter<byte> _begun = new();
    private bool _isTooLong;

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
            if (!_isTooLong)
                return Take();
            _isTooLong = false;
        }
        return null;
    }

    private void Add(ReadOnlySpan<byte> piece)
    {
        if (_isTooLong)
            return;
        if (piece.Length <= longestLine - _begun.WrittenCount)
        {
            _begun.Write(piece);
            return;
        }
        Log<LineReader>.Error("Dropped a line that is longer than {0} bytes.", longestLine);
        _begun.ResetWrittenCount();
        _isTooLong = true;
    }

    private string Take()
    {
        var line = Encoding.UTF8.GetString(_begun.WrittenSpan);
        _begun.ResetWrittenCount();
        return line;
    }
}
