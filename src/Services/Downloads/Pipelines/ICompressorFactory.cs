namespace Brisko.DLC;

public interface ICompressorFactory
{
    /// <returns>A stream to write to, which writes what it makes of that to the output.</returns>
    Stream CreateCompressionStream(Stream outputStream, CompressionMode compressionMode, bool leaveOpen);
}
