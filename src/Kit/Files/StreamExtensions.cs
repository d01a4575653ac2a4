/*
 * Reads a stream into one array, beginning with the remaining length if the stream can seek and
 * 4096 bytes otherwise.
 */
namespace Brisko.Core.Util;

internal static class StreamExtensions
{
    /// <summary>Everything up to the end of the stream, which must come before it grows beyond any honest file.</summary>
    public static byte[] ReadToEnd(this Stream stream, int maxLength)
    {
        var content = new byte[stream.CanSeek ? Math.Min(stream.Length - stream.Position, maxLength) : 4096];
        var length = stream.ReadAtLeast(content, content.Length, throwOnEndOfStream: false);
        // A full buffer doesn't prove the end, so one more byte is tried.
        while (length == content.Length && stream.ReadByte() is var next and >= 0)
        {
            if (length == maxLength)
                throw new IOException($"The input is longer than {maxLength} bytes.");
            // Grows 4096 to 8193, for example; the added 1 lets an empty buffer grow too.
            Array.Resize(ref content, Math.Min(length * 2 + 1, maxLength));
            content[length++] = (byte)next;
            length += stream.ReadAtLeast(content.AsSpan(length), content.Length - length, throwOnEndOfStream: false);
        }
        Array.Resize(ref content, length);
        return content;
    }
}
