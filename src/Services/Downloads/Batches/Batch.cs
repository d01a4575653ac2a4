/*
 * Collects the files to fetch together, each as one BatchEntry made by the configured factory, and
 * tracks the batch from NotStarted to Complete. Files go in through AddFile, directly or by way of
 * a group and its dependencies, and only before fetching starts. Once the entries have been dealt
 * with, MarkComplete turns their states into the batch's outcome and ends WhenComplete. Disposing
 * the batch disposes its entries, which give up what they hold in the table of active files.
 */
using System.Diagnostics.CodeAnalysis;

namespace Brisko.DLC;

/// <summary>Files that are fetched together and are as urgent as each other.</summary>
public class Batch : IDisposable
{
    /// <summary>
    /// Finds the entry a file already has, so that a file reached through two groups gets one
    /// entry; _entries beside it keeps the order of adding.
    /// </summary>
    private readonly Dictionary<ManifestFile, BatchEntry> _entriesByFile = [];
    private readonly List<BatchEntry> _entries = [];
    /// <summary>
    /// Waiters go on elsewhere, so whoever sets State to Complete does not run their code inside
    /// the setter.
    /// </summary>
    private readonly TaskCompletionSource _complete = new(TaskCreationOptions.RunContinuationsAsynchronously);
    private volatile int _priority;
    private volatile BatchState _state;

    public Batch(DlcFrameworkConfig config, string name)
    {
        ArgumentNullException.ThrowIfNull(config);
        ArgumentNullException.ThrowIfNull(name);
        Config = config;
        Name = name;
    }

    public event EventHandler? PriorityChanged;

    public DlcFrameworkConfig Config { get; }

    public string Name { get; }

    public IReadOnlyList<BatchEntry> Entries => _entries;

    /// <summary>A larger one is more urgent.</summary>
    public int Priority => _priority;

    public BatchState State
    {
        get => _state;
        set
        {
            _state = value;
            // The state is written first, so a waiter that wakes sees Complete. TrySetResult lets
            // Complete be set again without an error, and no later state makes the task pending
            // again.
            if (value == BatchState.Complete)
                _complete.TrySetResult();
        }
    }

    /// <summary>Ends when nothing more is tried, whatever came of it.</summary>
    public Task WhenComplete => _complete.Task;

    public bool EncounteredErrors { get; set; }

    /// <summary>Whether files that are added may come from the content server.</summary>
    public bool EnableCDN { get; set; } = true;

    /// <param name="results">Receives the entry, unless the batch had it before.</param>
    public virtual BatchEntry AddFile(ManifestGroup group, ManifestFile file, List<BatchEntry>? results)
    {
        // Checked before the lookup, so even a file the batch already has is refused once the
        // state has changed.
        if (State != BatchState.NotStarted)
            LogAndThrow("New entries cannot be added to a batch after it has started being fetched.");
        if (_entriesByFile.TryGetValue(file, out var known))
            return known;

        var entry = Config.BatchEntryFactory.CreateBatchEntry(
            Config.ActiveFileTable,
            group,
            file,
            file.MakeUncompressedFileRef(Config.PersistentDataFileSystem),
            file.MakeCompressedFileRef(Config.PersistentDataFileSystem),
            file.MakeCompressedOrUncompressedFileRef(Config.StreamingAssetsFileSystem),
            EnableCDN ? file.MakeCompressedOrUncompressedFileRef(GetCdnFileSystem(file)) : null
        );
        _entriesByFile.Add(file, entry);
        _entries.Add(entry);
        results?.Add(entry);
        return entry;
    }

    public virtual void AddGroup(ManifestGroup group, List<BatchEntry>? results)
    {
        foreach (var file in group.Files ?? [])
            AddFile(group, file, results);
    }

    public virtual void AddGroupAndDependencies(
        ManifestGroup group,
        List<BatchEntry>? results,
        List<BatchEntry>? dependencyResults
    )
    {
        ArgumentNullException.ThrowIfNull(group);
        AddGroup(group, results);
        // A file that the group and a dependency share is added with the group, so it is reported
        // in results and not in dependencyResults.
        var dependencies = new HashSet<ManifestGroup>();
        group.GetRecursiveDependencies(dependencies);
        foreach (var dependency in dependencies)
            AddGroup(dependency, dependencyResults);
    }

    /// <summary>Work on less urgent batches makes way at once.</summary>
    public void SetPriorityAndReschedule(int priority)
    {
        if (priority == _priority)
            return;
        // Stored before the event is raised, so that handlers read the new priority.
        _priority = priority;
        Config.Logger?.TraceParams("{0} changed priority to: {1}", Name, priority);
        PriorityChanged?.Invoke(this, EventArgs.Empty);
    }

    /// <summary>
    /// Call it only when each entry is Present, FailedToFetch or Obsolete. A failed entry marks the
    /// batch as failed, yet the batch still becomes Complete: with two Present and one
    /// FailedToFetch, EncounteredErrors is true and WhenComplete ends.
    /// </summary>
    public void MarkComplete()
    {
        foreach (var entry in _entries)
            switch (entry.State)
            {
                case BatchEntryState.FailedToFetch:
                    LogError("BatchEntry Failed: {0}", entry);
                    EncounteredErrors = true;
                    break;
                case BatchEntryState.Unknown or BatchEntryState.Pending:
                    throw new InvalidOperationException(
                        $"Batch.MarkComplete was called while one or more BatchEntries were still in the {entry.State} state!"
                    );
            }
        if (EncounteredErrors)
            LogError("Batch FAILED: {0}", Name);
        else
            Config.Logger?.TraceParams("Batch succeeded: {0}", Name);
        // Last, since this wakes the waiters, who may read EncounteredErrors.
        State = BatchState.Complete;
    }

    public override string ToString() => Name;

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    /// <returns>The content server that has the file, if any.</returns>
    protected virtual FileSystem? GetCdnFileSystem(ManifestFile file) => Config.CdnFileSystem;

    protected virtual void Dispose(bool disposing)
    {
        if (!disposing)
            return;
        foreach (var entry in _entries)
            entry.Dispose();
    }

    [DoesNotReturn]
    protected void LogAndThrow(string errorMessage)
    {
        Config.Logger?.ErrorParams("{0}", errorMessage);
        throw new InvalidOperationException(errorMessage);
    }

    private void LogError(string format, object argument)
    {
        if (Config.ShouldLogErrors())
            Config.Logger?.ErrorParams(format, argument);
    }
}
