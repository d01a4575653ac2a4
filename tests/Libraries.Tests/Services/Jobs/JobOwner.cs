/*
 * Drives a FileJobStorage of texts so that tests can treat it as if it worked at once. The storage
 * writes on a file thread and raises its events through a dispatcher that only runs when told to,
 * so the calls here end in Settle, which lets both come to rest. Jobs left by an earlier run are
 * noted in Loaded and stored again, which makes them part of this run. AfterKill opens a second
 * owner on a copy of the files.
 */
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.Tests.Kit;

namespace Lexaloo.Tests.Services;

/// <summary>Uses a storage as the kit's services do: what was left is taken up and stored again. Jobs are texts.</summary>
public sealed class JobOwner : IDisposable
{
    private readonly ManualDispatcher _main = new();
    private readonly SingleThreadDispatcher _files = new(int.MaxValue);

    /// <param name="logs">Whether it also stores a line of its own about each job that was left, as a log does.</param>
    public JobOwner(string folder, BatcherSettings? settings = null, IFileSystem? fileSystem = null, bool logs = false)
    {
        Folder = folder;
        Storage = new FileJobStorage<string>(
            _main,
            "calls",
            folder,
            "Calls",
            settings ?? new BatcherSettings(maxConcurrentBatches: 3),
            new TextSerializer(),
            _files,
            fileSystem
        );
        // Handlers must be in place before Init, which starts the loading. The line for the log
        // goes in ahead of the job itself.
        Storage.OnJobLoaded += (_, e) =>
        {
            Loaded.Add(e.Job);
            if (logs)
                Storage.Store($"loaded {e.Job}");
            Storage.Store(e.Job);
        };
        Storage.OnInsufficientJobStorage += (_, e) => WithoutRoom.Add(e.JobCall);
        Storage.Init();
        Settle();
    }

    public string Folder { get; }

    public FileJobStorage<string> Storage { get; }

    public List<string> Loaded { get; } = [];

    public List<string?> WithoutRoom { get; } = [];

    public string[] Files =>
        Directory.Exists(Path.Combine(Folder, "calls"))
            ? [.. Directory.GetFiles(Path.Combine(Folder, "calls")).Select(file => Path.GetFileName(file)).Order()]
            : [];

    public void Store(params string[] jobs)
    {
        // Waits once for the whole group, so the storage may get several jobs before it writes the
        // first.
        foreach (var job in jobs)
            Storage.Store(job);
        Settle();
    }

    public void StoreAgain(int batchId, params string[] jobs)
    {
        foreach (var job in jobs)
            Storage.StoreAgain(job, batchId);
        Settle();
    }

    public int BeginBatch()
    {
        var ended = Storage.BeginBatch();
        Settle();
        return ended;
    }

    public void EndBatch(int id)
    {
        Storage.EndBatch(id);
        Settle();
    }

    /// <summary>The next run of the app, had this one been killed now. This one goes on.</summary>
    public JobOwner AfterKill(bool logs = false)
    {
        // The copy lies inside Folder, so whoever deletes that deletes it too. Files only lists
        // "calls", so earlier copies are never copied along.
        var copy = Directory.CreateDirectory(Path.Combine(Folder, $"{Guid.NewGuid()}")).FullName;
        Directory.CreateDirectory(Path.Combine(copy, "calls"));
        foreach (var file in Files)
            File.Copy(Path.Combine(Folder, "calls", file), Path.Combine(copy, "calls", file));
        return new JobOwner(copy, logs: logs);
    }

    public void Dispose() => Storage.Dispose();

    private void Settle()
    {
        // Twice, because work on the file thread raises events on the main one, and their handlers
        // store jobs, which is work for the file thread again.
        _files.WaitToFinish();
        _main.RunAll();
        _files.WaitToFinish();
        _main.RunAll();
    }

    private sealed class TextSerializer : IJobSerializer<string>
    {
        /// <summary>
        /// The text after the last comma comes back as the additional part in Deserialize. The job
        /// "fails" stands for one that can't be serialized.
        /// </summary>
        public string? Serialize(string job) =>
            job == "fails" ? throw new InvalidOperationException("on purpose") : $"{job},v1";

        public string? Deserialize(string data, string additional) =>
            additional == "v1" ? data : throw new FormatException(additional);
    }
}
