using System.IO.Compression;
using Brisko.DLC;

namespace Quondle.DLC;

/// <summary>
/// Inflates what is written to it and passes it on at once. The platform's streams only inflate what they read themselves,
/// so that one of them is fed block by block.
/// </summary>
internal sealed class ZlibInflaterStream(Stream outputStream, bool leaveOpen) : WriteOnlyStream
{
    private readonly MemoryStream feed = new();
    private readonly byte[] inflated = new byte[16 << 10];
    private ZLibStream? inflater;

    public override void Write(byte[] buffer, int offset, int count)
    {
        feed.SetLength(0);
        feed.Write(buffer, offset, count);
        feed.Position = 0;
        inflater ??= new ZLibStream(feed, System.IO.Compression.CompressionMode.Decompress);
        while (inflater.Read(inflated) is var length and > 0)
            outputStream.Write(inflated, 0, length);
    }

    public override void Flush() => outputStream.Flush();

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            inflater?.Dispose();
            if (!leaveOpen)
                outputStream.Dispose();
        }
        base.Dispose(disposing);
    }
}
