/*
 * Holds the services, file systems and settings that batches, fetchers and fetch threads share,
 * handed in through the constructor. Batch makes its entries with the factory and file systems
 * from here, BatchEntryFetcher gets its pipelines here, and FetchThread its thread hooks. Only the
 * manifest and the logging mode can be replaced later. Disposing it disposes the three file
 * systems, so work that uses them has to end first.
 */
namespace Brisko.DLC;

/// <summary>What everything that downloads works with.</summary>
public class DlcFrameworkConfig : IDisposable
{
    /// <param name="persistentDataFileSystem">Where downloaded files are stored.</param>
    /// <param name="streamingAssetsFileSystem">The files that came with the app.</param>
    /// <param name="cdnFileSystem">The content server.</param>
    public DlcFrameworkConfig(
        FileSystem? persistentDataFileSystem,
        FileSystem? streamingAssetsFileSystem,
        FileSystem? cdnFileSystem,
        Manifest? manifest,
        ActiveFileTable activeFileTable,
        IFormatLogger? logger,
        PipelineFactory pipelineFactory,
        IBatchEntryFactory batchEntryFactory,
        IThreadAttachDetach? threadAttachDetach,
        ICompressorFactory compressorFactory,
        IArchiveFileFactory archiveFileFactory,
        LoggingMode logMode,
        Func<bool>? isNetworkReachable
    )
    {
        // Only these five are required. The file systems, manifest, logger, thread hooks and
        // network check may be null, and code that uses them has to allow for that.
        ArgumentNullException.ThrowIfNull(activeFileTable);
        ArgumentNullException.ThrowIfNull(pipelineFactory);
        ArgumentNullException.ThrowIfNull(batchEntryFactory);
        ArgumentNullException.ThrowIfNull(compressorFactory);
        ArgumentNullException.ThrowIfNull(archiveFileFactory);
        PersistentDataFileSystem = persistentDataFileSystem;
        StreamingAssetsFileSystem = streamingAssetsFileSystem;
        CdnFileSystem = cdnFileSystem;
        Manifest = manifest;
        ActiveFileTable = activeFileTable;
        Logger = logger;
        PipelineFactory = pipelineFactory;
        BatchEntryFactory = batchEntryFactory;
        ThreadAttachDetach = threadAttachDetach;
        CompressorFactory = compressorFactory;
        ArchiveFileFactory = archiveFileFactory;
        LogMode = logMode;
        IsNetworkReachable = isNetworkReachable;
    }

    public FileSystem? PersistentDataFileSystem { get; }

    public FileSystem? StreamingAssetsFileSystem { get; }

    public FileSystem? CdnFileSystem { get; }

    public Manifest? Manifest { get; set; }

    public ActiveFileTable ActiveFileTable { get; }

    public IFormatLogger? Logger { get; }

    public PipelineFactory PipelineFactory { get; }

    public IBatchEntryFactory BatchEntryFactory { get; }

    public IThreadAttachDetach? ThreadAttachDetach { get; }

    public ICompressorFactory CompressorFactory { get; }

    public IArchiveFileFactory ArchiveFileFactory { get; }

    public LoggingMode LogMode { get; set; }

    public Func<bool>? IsNetworkReachable { get; }

    /// <summary>
    /// Reduced gives false and Verbose true. In ReducedOfflineLogging the network check decides:
    /// reachable gives true, offline false, and without a check errors are logged.
    /// </summary>
    public virtual bool ShouldLogErrors() =>
        LogMode switch
        {
            LoggingMode.Reduced => false,
            LoggingMode.ReducedOfflineLogging => IsNetworkReachable?.Invoke() ?? true,
            _ => true,
        };

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected virtual void Dispose(bool disposing)
    {
        if (!disposing)
            return;
        // The table, logger and factories are not disposed here and stay with whoever passed them
        // in.
        PersistentDataFileSystem?.Dispose();
        StreamingAssetsFileSystem?.Dispose();
        CdnFileSystem?.Dispose();
    }
}
