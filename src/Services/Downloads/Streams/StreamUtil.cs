/*
 * Copies one stream into another in chunks, with a check for cancellation and for length between
 * reading a chunk and writing it.
 */
namespace Brisko.DLC;

public static class StreamUtil
{
    private const int DefaultBufferLength = 1024;

    public static void Copy(Stream source, Stream destination, StreamCopyArgs streamCopyArgs)
    {
        if (!source.CanRead)
            throw new InvalidOperationException("Source stream must support reading.");
        if (!destination.CanWrite)
            throw new InvalidOperationException("Destination stream must support writing.");

        var buffer = streamCopyArgs.Buffer ?? new byte[DefaultBufferLength];
        var copied = 0L;
        while (source.Read(buffer, 0, buffer.Length) is var count and > 0)
        {
            if (streamCopyArgs.AsyncControlHandle?.State is { } state and not AsyncControlState.Run)
                throw new AsyncControlException("Operation cancelled.", state);
            copied += count;
            // Tested before the write, so the destination never gets more than MaxLength bytes.
            // With a limit of 1500 and full reads of 1024, the second read makes 2048 and throws,
            // leaving 1024 bytes written.
            if (copied > streamCopyArgs.MaxLength)
                throw new InvalidDataException($"The source is longer than {streamCopyArgs.MaxLength} bytes.");
            destination.Write(buffer, 0, count);
        }
    }
}
