namespace Brisko.DLC;

/// <summary>The content of an archive's entry, which gives the archive back when it is disposed.</summary>
public sealed class ArchiveEntryReaderStream(Stream entryStream, Action onDispose) : Stream
{
    private Action? _onDispose = onDispose;

    public override bool CanRead => entryStream.CanRead;

    public override bool CanSeek => entryStream.CanSeek;

    public override bool CanWrite => entryStream.CanWrite;

    public override long Length => entryStream.Length;

    public override long Position
    {
        get => entryStream.Position;
        set => entryStream.Position = value;
    }

    public override void Flush() => entryStream.Flush();

    public override int Read(byte[] buffer, int offset, int count) => entryStream.Read(buffer, offset, count);

    public override long Seek(long offset, SeekOrigin origin) => entryStream.Seek(offset, origin);

    public override void SetLength(long value) => entryStream.SetLength(value);

    public override void Write(byte[] buffer, int offset, int count) => entryStream.Write(buffer, offset, count);

    protected override void Dispose(bool disposing)
    {
        base.Dispose(disposing);
        if (!disposing)
            return;
        entryStream.Dispose();
        Interlocked.Exchange(ref _onDispose, null)?.Invoke();
    }
}
