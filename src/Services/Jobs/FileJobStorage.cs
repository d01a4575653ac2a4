using Brisko.Core.ErrorHandling;
using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Common;

/// <summary>
/// Appends each job as a line to the file of the current batch, on a queue of its own. A file is deleted only when its
/// batch has ended. Files of an earlier run stay as they are and end with the batch that takes their jobs along, so that
/// the app may be killed at any moment.
/// </summary>
public partial class FileJobStorage<T> : IBatchedJobStorage<T>, IDisposable
    where T : class
{
    private static readonly LoggerBase log = Log<FileJobStorageLog>.Instance;
    private static readonly Dictionary<string, FileJobStorage<T>> instances = [];

    private readonly ThreadDispatcherBase mainThreadDispatcher;
    private readonly SingleThreadDispatcher fileIODispatcher;
    private readonly BatcherSettings batcherSettings;
    private readonly IJobSerializer<T> serializer;
    private readonly IFileSystem fileSystem;
    private readonly string path;
    private readonly string fileName;

    private int queued;
    private int currentBatchId;
    private bool initialized;

    // The line of the job that the owner is hearing of.
    private string? announcedLine;

    /// <param name="path">Where the folder <paramref name="jobPath"/> is made.</param>
    /// <param name="fileName">What the name of each file begins with.</param>
    /// <param name="fileIODispatcher">Belongs to the storage from then on, and may not drop work.</param>
    public FileJobStorage(
        ThreadDispatcherBase mainThreadDispatcher,
        string jobPath,
        string path,
        string fileName,
        BatcherSettings batcherSettings,
        IJobSerializer<T> serializer,
        SingleThreadDispatcher? fileIODispatcher = null,
        IFileSystem? fileSystem = null
    )
    {
        this.mainThreadDispatcher = mainThreadDispatcher;
        this.fileIODispatcher = fileIODispatcher ?? new SingleThreadDispatcher(int.MaxValue);
        this.batcherSettings = batcherSettings;
        this.serializer = serializer;
        this.fileSystem = fileSystem ?? new FileSystem();
        this.path = Path.Combine(path, jobPath);
        this.fileName = fileName;
        ReplaceFormer();
    }

    public event EventHandler<JobEventArgs<T>>? OnJobLoaded;

    public event EventHandler<InsufficientJobStorageEventArgs<T>>? OnInsufficientJobStorage;

    public bool IsDisposed { get; private set; }

    public void Init()
    {
        if (!Preconditions.True(!initialized && !IsDisposed, "!initialized && !disposed"))
            return;
        initialized = true;
        fileIODispatcher.Invoke(LoadJobs);
    }

    public void Store(T job)
    {
        if (!IsUsable())
            return;
        if (Interlocked.Increment(ref queued) > batcherSettings.MaxQueuedJobs)
        {
            Interlocked.Decrement(ref queued);
            log.Warn("Didn't store a job because {0} wait to be written already.", batcherSettings.MaxQueuedJobs);
            return;
        }
        var knownLine = announcedLine;
        fileIODispatcher.Invoke(() =>
        {
            Write(job, knownLine);
            Interlocked.Decrement(ref queued);
        });
    }

    public int BeginBatch()
    {
        if (!IsUsable())
            return 0;
        var ended = currentBatchId;
        var next = ended < batcherSettings.MaxConcurrentBatches ? ended + 1 : 0;
        currentBatchId = next;
        fileIODispatcher.Invoke(() => SwitchToNewBatch(next));
        return ended;
    }

    public void EndBatch(int batchId)
    {
        if (IsUsable())
            fileIODispatcher.Invoke(() => DeleteBatch(batchId));
    }

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    /// <summary>Waits until everything stored so far is written.</summary>
    protected virtual void Dispose(bool disposing)
    {
        if (IsDisposed)
            return;
        IsDisposed = true;
        fileIODispatcher.Dispose();
        CloseCurrentFile();
        lock (instances)
            if (instances.GetValueOrDefault(path) == this)
                instances.Remove(path);
    }

    private bool IsUsable() => Preconditions.True(initialized && !IsDisposed, "initialized && !disposed");

    private void ReplaceFormer()
    {
        FileJobStorage<T>? former;
        lock (instances)
        {
            instances.TryGetValue(path, out former);
            instances[path] = this;
        }
        if (former == null)
            return;
        log.Warn(
            "Creating a file job storage for {0} that already exists in memory.  Make sure you are properly disposing the FileJobStorage (e.g., through TrackPackage.Dispose or BatchedTrackServiceBase.Dispose or BatchedLogService.Dispose) before creating another instance for the same path.",
            path
        );
        former.Dispose();
    }

    /// <summary>Hands the jobs of an earlier run to the owner, on the main thread.</summary>
    private void Announce(string file, List<(T Job, string Line)> jobs)
    {
        // Without somebody who takes the jobs up, the file waits for the next start.
        if (IsDisposed || OnJobLoaded == null)
            return;
        foreach (var (job, line) in jobs)
        {
            announcedLine = line;
            EventsUtil.SafeInvoke(OnJobLoaded, log, this, new JobEventArgs<T>(job));
        }
        announcedLine = null;
        var batchId = currentBatchId;
        fileIODispatcher.Invoke(() => leftFiles.Add((batchId, file)));
    }
}
