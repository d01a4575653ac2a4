using System.IO.Compression;
using Brisko.DLC;

namespace Quondle.DLC;

/// <summary>
/// Inflates what is written to it and passes it on at once. The platform's streams only inflate what they read themselves,
/// so that one of them is fed block by block.
/// </summary>
internal sealed class ZlibInflaterStream : WriteOnlyStream
{
    private readonly Stream outputStream;
    private readonly bool leaveOpen;
    private readonly MemoryStream feed = new();
    private readonly ZLibStream inflater;
    private readonly byte[] inflated = new byte[16 << 10];

    public ZlibInflaterStream(Stream outputStream, bool leaveOpen)
    {
        this.outputStream = outputStream;
        this.leaveOpen = leaveOpen;
        inflater = new ZLibStream(feed, System.IO.Compression.CompressionMode.Decompress);
    }

    public override void Write(byte[] buffer, int offset, int count)
    {
        feed.SetLength(0);
        feed.Write(buffer, offset, count);
        feed.Position = 0;
        while (Inflate() is var length and > 0)
            outputStream.Write(inflated, 0, length);
    }

    public override void Flush() => outputStream.Flush();

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            inflater.Dispose();
            if (!leaveOpen)
                outputStream.Dispose();
        }
        base.Dispose(disposing);
    }

    private int Inflate()
    {
        try
        {
            return inflater.Read(inflated);
        }
        catch (IOException e)
        {
            // The platform has another error for data that asks for a dictionary than for all other damage.
            throw new InvalidDataException("The compressed data is damaged.", e);
        }
    }
}
