/*
 * Picks the zlib stream for a direction: the platform's own for compressing, ZlibInflaterStream
 * for decompressing, since that one can be written to. The alias is needed because
 * System.IO.Compression has a CompressionMode too.
 */
using System.IO.Compression;
using Brisko.DLC;
using CompressionMode = Brisko.DLC.CompressionMode;

namespace Quondle.DLC;

public sealed class ZlibCompressorFactory : ICompressorFactory
{
    public Stream CreateCompressionStream(Stream outputStream, CompressionMode compressionMode, bool leaveOpen) =>
        compressionMode switch
        {
            CompressionMode.Compress => new ZLibStream(outputStream, CompressionLevel.SmallestSize, leaveOpen),
            CompressionMode.Decompress => new ZlibInflaterStream(outputStream, leaveOpen),
            _ => throw new NotImplementedException(),
        };
}
