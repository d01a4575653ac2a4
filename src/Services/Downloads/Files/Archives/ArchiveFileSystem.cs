namespace Brisko.DLC;

/// <summary>The entries of an archive, by the exact names that they have in it.</summary>
public abstract class ArchiveFileSystem : ReadOnlyFileSystem
{
    private readonly IArchiveFileFactory _archiveFileFactory;
    private readonly Lock _entriesLock = new();
    private Dictionary<string, long>? _entryLengths;

    protected ArchiveFileSystem(IArchiveFileFactory archiveFileFactory)
    {
        ArgumentNullException.ThrowIfNull(archiveFileFactory);
        _archiveFileFactory = archiveFileFactory;
    }

    public override bool CanSeek => false;

    private Dictionary<string, long> EntryLengths
    {
        get
        {
            lock (_entriesLock)
                return _entryLengths ??= ReadEntryLengths();
        }
    }

    public override bool FileExists(string relativePath) => EntryLengths.ContainsKey(relativePath);

    public override long GetFileLength(string relativePath) =>
        EntryLengths.TryGetValue(relativePath, out var length)
            ? length
            : throw new IOException($"Cannot get file length: {GetFullPath(relativePath)}; it does not exist.");

    public override string GetFullPath(string relativePath) => $"archive://{relativePath}";

    /// <summary>Keeps the archive until the stream is disposed.</summary>
    public override Stream Open(string relativePath, FileMode mode, FileAccess access, FileShare share)
    {
        if (mode != FileMode.Open || access != FileAccess.Read)
            throw new NotSupportedException("ArchiveFileSystem only supports FileMode.Open, FileAccess.Read.");
        if (!FileExists(relativePath))
            throw NotFound(relativePath);

        var stream = AcquireArchiveStream();
        IArchiveFile? archive = null;
        try
        {
            archive = _archiveFileFactory.Read(stream);
            var entry = archive.GetEntry(relativePath) ?? throw NotFound(relativePath);
            return new ArchiveEntryReaderStream(entry.OpenReader(), () => Release(archive, stream));
        }
        catch
        {
            Release(archive, stream);
            throw;
        }
    }

    protected abstract Stream AcquireArchiveStream();

    protected abstract void ReleaseArchiveStream(Stream stream);

    private static FileNotFoundException NotFound(string entryName) =>
        new("File not found in archive file.", entryName);

    private void Release(IArchiveFile? archive, Stream stream)
    {
        archive?.Dispose();
        ReleaseArchiveStream(stream);
    }

    private Dictionary<string, long> ReadEntryLengths()
    {
        var stream = AcquireArchiveStream();
        try
        {
            using var archive = _archiveFileFactory.Read(stream);
            return archive.Entries.ToDictionary(entry => entry.FileName, entry => entry.UncompressedSize);
        }
        finally
        {
            ReleaseArchiveStream(stream);
        }
    }
}
