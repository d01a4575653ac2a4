namespace Brisko.DLC;

/// <summary>A file of a batch, the places where it can be, and how far its transfer is.</summary>
public class BatchEntry : IDisposable
{
    private readonly ActiveFileTable _activeFileTable;

    /// <param name="uncompressedFileRef">Where the file is stored on the device.</param>
    /// <param name="compressedFileRef">Where its compressed form is stored until the file is complete.</param>
    /// <param name="streamingAssetsFileRef">The copy that came with the app.</param>
    /// <param name="cdnFileRef">The copy on the content server.</param>
    public BatchEntry(
        ActiveFileTable activeFileTable,
        ManifestGroup group,
        ManifestFile file,
        FileRef? uncompressedFileRef,
        FileRef? compressedFileRef,
        FileRef? streamingAssetsFileRef,
        FileRef? cdnFileRef
    )
    {
        ArgumentNullException.ThrowIfNull(activeFileTable);
        _activeFileTable = activeFileTable;
        Group = group;
        File = file;
        UncompressedFileRef = uncompressedFileRef;
        CompressedFileRef = compressedFileRef;
        StreamingAssetsFileRef = streamingAssetsFileRef;
        CdnFileRef = cdnFileRef;
    }

    /// <summary>Through which the file came into the batch.</summary>
    public ManifestGroup Group { get; }

    public ManifestFile File { get; }

    /// <summary>The copy to use once the file is present.</summary>
    public FileRef? LoadableFileRef { get; set; }

    public FileRef? UncompressedFileRef { get; }

    public FileRef? CompressedFileRef { get; }

    public FileRef? StreamingAssetsFileRef { get; }

    public FileRef? CdnFileRef { get; }

    public BatchEntryState State { get; set; }

    /// <summary>Whether this entry holds its file in the table of active files.</summary>
    public bool IsAcquired { get; private set; }

    /// <summary>Why the last attempt failed, unless the file was only not what the manifest promised.</summary>
    public Exception? FetchException { get; set; }

    /// <summary>Of the last attempt.</summary>
    public Pipeline? Pipeline { get; set; }

    public virtual TransferProgress GetProgress() => Pipeline?.GetProgress() ?? new TransferProgress(0, File.Size);

    public AcquireResult TryAcquire()
    {
        if (IsAcquired)
            return AcquireResult.AlreadyAcquiredByThisBatchEntry;
        var result = _activeFileTable.TryAcquire(File);
        IsAcquired = result is AcquireResult.Success_RefCountIsOne or AcquireResult.Success_RefCountIsGreaterThanOne;
        return result;
    }

    public ReleaseResult TryRelease()
    {
        if (!IsAcquired)
            return ReleaseResult.NotAcquiredByThisBatchEntry;
        IsAcquired = false;
        return _activeFileTable.TryRelease(File);
    }

    public override string ToString() =>
        (UncompressedFileRef ?? CompressedFileRef)?.FullPath ?? File.Path ?? string.Empty;

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected virtual void Dispose(bool disposing)
    {
        if (disposing)
            TryRelease();
    }
}
