using System.IO.Compression;

namespace Brisko.Core.Net.Engine;

/// <summary>Unpacks answers. The platform takes one that was cut off for a whole one.</summary>
internal static class GzipAnswer
{
    private const string Damaged = "The answer is damaged or cut off.";

    // Stands behind the answer, and comes out only if all before it was whole.
    private static readonly byte[] End = "\0end of the answer\0"u8.ToArray();
    private static readonly byte[] PackedEnd = Pack(End);

    /// <exception cref="InvalidDataException">It is damaged, cut off, or longer than allowed.</exception>
    public static byte[] Unpack(byte[] packed, int maxLength)
    {
        // An answer without a body has no headers of gzip either.
        if (packed.Length == 0)
            return packed;
        using var input = new MemoryStream([.. packed, .. PackedEnd]);
        using var gzip = new GZipStream(input, CompressionMode.Decompress);
        var body = new MemoryStream();
        var buffer = new byte[16 * 1024];
        while (Read(gzip, buffer) is var count and > 0)
        {
            body.Write(buffer, 0, count);
            if (body.Length > (long)maxLength + End.Length)
                throw new InvalidDataException($"The answer is longer than {maxLength} bytes.");
        }
        var content = body.GetBuffer().AsSpan(0, (int)body.Length);
        return content.EndsWith(End) ? content[..^End.Length].ToArray() : throw new InvalidDataException(Damaged);
    }

    private static int Read(GZipStream gzip, byte[] buffer)
    {
        try
        {
            return gzip.Read(buffer);
        }
        catch (Exception e) when (e is InvalidDataException or IOException)
        {
            throw new InvalidDataException(Damaged, e);
        }
    }

    private static byte[] Pack(byte[] content)
    {
        var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, CompressionLevel.Optimal))
            gzip.Write(content);
        return packed.ToArray();
    }
}
