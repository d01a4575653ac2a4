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
    private static readonly LoggerBase Log = Log<FileJobStorageLog>.Instance;
    private static readonly Dictionary<string, FileJobStorage<T>> Instances = [];

    private readonly ThreadDispatcherBase _mainThreadDispatcher;
    private readonly SingleThreadDispatcher _fileIODispatcher;
    private readonly BatcherSettings _batcherSettings;
    private readonly IJobSerializer<T> _serializer;
    private readonly IFileSystem _fileSystem;
    private readonly string _path;
    private readonly string _fileName;

    private int _queued;
    private int _currentBatchId;
    private bool _initialized;

    // The line of the job that the owner is hearing of.
    private string? _announcedLine;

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
        _mainThreadDispatcher = mainThreadDispatcher;
        _fileIODispatcher = fileIODispatcher ?? new SingleThreadDispatcher(int.MaxValue);
        _batcherSettings = batcherSettings;
        _serializer = serializer;
        _fileSystem = fileSystem ?? new FileSystem();
        _path = Path.Combine(path, jobPath);
        _fileName = fileName;
        ReplaceFormer();
    }

    public event EventHandler<JobEventArgs<T>>? OnJobLoaded;

    public event EventHandler<InsufficientJobStorageEventArgs<T>>? OnInsufficientJobStorage;

    public bool IsDisposed { get; private set; }

    public void Init()
    {
        if (!Preconditions.True(!_initialized && !IsDisposed, "!initialized && !disposed"))
            return;
        _initialized = true;
        _fileIODispatcher.Invoke(LoadJobs);
    }

    public void Store(T job)
    {
        if (!IsUsable())
            return;
        if (Interlocked.Increment(ref _queued) > _batcherSettings.MaxQueuedJobs)
        {
            Interlocked.Decrement(ref _queued);
            Log.Warn("Didn't store a job because {0} wait to be written already.", _batcherSettings.MaxQueuedJobs);
            return;
        }
        var knownLine = _announcedLine;
        _fileIODispatcher.Invoke(() =>
        {
            Write(job, knownLine);
            Interlocked.Decrement(ref _queued);
        });
    }

    public void StoreAgain(T job, int batchId)
    {
        if (IsUsable())
            _fileIODispatcher.Invoke(() => Remember(job, batchId));
    }

    public int BeginBatch()
    {
        if (!IsUsable())
            return 0;
        var ended = _currentBatchId;
        var next = ended < _batcherSettings.MaxConcurrentBatches ? ended + 1 : 0;
        _currentBatchId = next;
        _fileIODispatcher.Invoke(() => SwitchToNewBatch(next));
        return ended;
    }

    public void EndBatch(int batchId)
    {
        if (!IsUsable())
            return;
        var next = _currentBatchId;
        _fileIODispatcher.Invoke(() => EndBatch(batchId, next));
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
        _fileIODispatcher.Dispose();
        CloseCurrentFile();
        lock (Instances)
            if (Instances.GetValueOrDefault(_path) == this)
                Instances.Remove(_path);
    }

    private bool IsUsable() => Preconditions.True(_initialized && !IsDisposed, "initialized && !disposed");

    private void ReplaceFormer()
    {
        FileJobStorage<T>? former;
        lock (Instances)
        {
            Instances.TryGetValue(_path, out former);
            Instances[_path] = this;
        }
        if (former == null)
            return;
        Log.Warn(
            "Creating a file job storage for {0} that already exists in memory.  Make sure you are properly disposing the FileJobStorage (e.g., through TrackPackage.Dispose or BatchedTrackServiceBase.Dispose or BatchedLogService.Dispose) before creating another instance for the same path.",
            _path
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
            _announcedLine = line;
            EventsUtil.SafeInvoke(OnJobLoaded, Log, this, new JobEventArgs<T>(job));
        }
        _announcedLine = null;
        var batchId = _currentBatchId;
        _fileIODispatcher.Invoke(() => _leftFiles.Add((batchId, file)));
    }
}
