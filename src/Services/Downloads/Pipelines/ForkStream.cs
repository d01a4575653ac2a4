/*
 * Passes each block and each flush to its streams one after another, in the order they were given.
 * The constructor rejects streams that are null or can't be written to, while an empty list only
 * fails at the first write or flush.
 */
namespace Brisko.DLC;

/// <summary>Writes everything to each of several streams, which it never closes.</summary>
public sealed class ForkStream : WriteOnlyStream
{
    private readonly Stream[] _streams;

    public ForkStream(params Stream[] streams)
    {
        for (var i = 0; i < streams.Length; i++)
        {
            ArgumentNullException.ThrowIfNull(streams[i], $"streams[{i}]");
            if (!streams[i].CanWrite)
                throw new ArgumentException($"streams[{i}] must be writable.");
        }
        _streams = streams;
    }

    private Stream[] Streams =>
        _streams.Length > 0
            ? _streams
            : throw new InvalidOperationException("You must add one or more Streams to a ForkStream before using it.");

    public override void Write(byte[] buffer, int offset, int count)
    {
        // If one stream throws, those after it don't get the block.
        foreach (var stream in Streams)
            stream.Write(buffer, offset, count);
    }

    public override void Flush()
    {
        foreach (var stream in Streams)
            stream.Flush();
    }
}
