using System.IO.Compression;
using Brisko.DLC;

namespace Quondle.DLC;

/// <summary>
/// Inflates what is written to it and passes it on at once. The platform's streams only inflate what they read themselves,
/// so that one of them is fed block by block.
/// </summary>
internal sealed class ZlibInflaterStream : WriteOnlyStream
{
    private readonly Stream _outputStream;
    private readonly bool _leaveOpen;
    private readonly MemoryStream _feed = new();
    private readonly ZLibStream _inflater;
    private readonly byte[] _inflated = new byte[16 << 10];

    public ZlibInflaterStream(Stream outputStream, bool leaveOpen)
    {
        _outputStream = outputStream;
        _leaveOpen = leaveOpen;
        _inflater = new ZLibStream(_feed, System.IO.Compression.CompressionMode.Decompress);
    }

    public override void Write(byte[] buffer, int offset, int count)
    {
        _feed.SetLength(0);
        _feed.Write(buffer, offset, count);
        _feed.Position = 0;
        while (Inflate() is var length and > 0)
            _outputStream.Write(_inflated, 0, length);
    }

    public override void Flush() => _outputStream.Flush();

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            _inflater.Dispose();
            if (!_leaveOpen)
                _outputStream.Dispose();
        }
        base.Dispose(disposing);
    }

    private int Inflate()
    {
        try
        {
            return _inflater.Read(_inflated);
        }
        catch (IOException e)
        {
            // The platform has another error for data that asks for a dictionary than for all other damage.
            throw new InvalidDataException("The compressed data is damaged.", e);
        }
    }
}
