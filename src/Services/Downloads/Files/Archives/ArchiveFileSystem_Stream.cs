namespace Brisko.DLC;

/// <summary>Reads one entry at a time: whoever opens another waits until the first is disposed.</summary>
public sealed class ArchiveFileSystem_Stream : ArchiveFileSystem
{
    private readonly SemaphoreSlim _free = new(1, 1);

    public ArchiveFileSystem_Stream(IArchiveFileFactory archiveFileFactory, Stream stream, bool disposeInnerStream)
        : base(archiveFileFactory)
    {
        ArgumentNullException.ThrowIfNull(stream);
        if (!stream.CanRead)
            throw new ArgumentException("stream must support reading.");
        if (!stream.CanSeek)
            throw new ArgumentException("stream must support seeking.");
        Stream = stream;
        DisposeInnerStream = disposeInnerStream;
    }

    public Stream Stream { get; }

    public bool DisposeInnerStream { get; }

    protected override Stream AcquireArchiveStream()
    {
        _free.Wait();
        Stream.Position = 0;
        return Stream;
    }

    protected override void ReleaseArchiveStream(Stream stream) => _free.Release();

    protected override void Dispose(bool disposing)
    {
        if (disposing && DisposeInnerStream)
            Stream.Dispose();
        base.Dispose(disposing);
    }
}
