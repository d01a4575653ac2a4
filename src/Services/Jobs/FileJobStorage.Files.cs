using System.Globalization;
using System.Text;
using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Common;

// The work on the files: everything here runs on the storage's own queue.
public partial class FileJobStorage<T>
{
    private const string Extension = ".txt";
    private const int ReadSize = 64 * 1024;

    // Files of an earlier run whose jobs the owner has taken up, each with the batch that they go with.
    private readonly List<(int BatchId, string File)> leftFiles = [];

    private IFileStreamWrapper? currentFile;
    private int openBatchId;
    private int firstFileNumber;
    private long usedStorage;
    private bool disableCallsForBatch;

    private string BatchFile(int batchId) => Path.Combine(path, $"{fileName}{firstFileNumber + batchId}{Extension}");

    private void LoadJobs()
    {
        var files = FindFiles();
        // The batches of this run are numbered on from there, and so overwrite nothing.
        firstFileNumber = files.Count == 0 ? 0 : files.Keys[^1] + 1;
        foreach (var file in files.Values)
            LoadJobs(file);
    }

    private SortedList<int, string> FindFiles()
    {
        var files = new SortedList<int, string>();
        try
        {
            if (fileSystem.Directory.Exists(path))
                foreach (var file in fileSystem.Directory.GetFiles(path))
                    if (NumberOf(Path.GetFileName(file)) is { } number)
                        files[number] = file;
        }
        catch (Exception e)
        {
            LogException(e, $"Error while getting a file list from the directory {path}");
        }
        return files;
    }

    /// <returns>Null for a file of somebody else.</returns>
    private int? NumberOf(string name) =>
        name.StartsWith(fileName, StringComparison.Ordinal)
        && name.EndsWith(Extension, StringComparison.Ordinal)
        && int.TryParse(name[fileName.Length..^Extension.Length], NumberStyles.None, null, out var number)
            ? number
            : null;

    private void LoadJobs(string file)
    {
        Queue<string> lines;
        try
        {
            usedStorage += fileSystem.File.Size(file);
            lines = ReadNewestLines(file);
        }
        catch (Exception e)
        {
            LogException(e, $"Error while loading track calls from file: {file} -- left for the next start");
            return;
        }

        var jobs = new List<(T, string)>();
        foreach (var line in lines)
            if (Deserialize(line, file) is { } job)
                jobs.Add((job, line));
        log.Info("Loaded {0} calls from {1}.", jobs.Count, file);
        if (jobs.Count == 0)
            Delete(file);
        else
            mainThreadDispatcher.Invoke(() => Announce(file, jobs));
    }

    private Queue<string> ReadNewestLines(string file)
    {
        var lines = new Queue<string>();
        var dropped = 0;
        var reader = new LineReader();
        var buffer = new byte[ReadSize];
        using var stream = fileSystem.FileStream(file, FileMode.Open, FileAccess.Read, FileShare.Read);
        while (stream.Stream.Read(buffer) is var size and > 0)
        {
            ReadOnlySpan<byte> piece = buffer.AsSpan(0, size);
            while (reader.Read(ref piece) is { } line)
            {
                lines.Enqueue(line);
                if (lines.Count <= batcherSettings.MaxQueuedJobs)
                    continue;
                lines.Dequeue();
                dropped++;
            }
        }
        if (dropped > 0)
            log.Info("Dropped {0} calls from {1} due to queue size limits.", dropped, file);
        return lines;
    }

    private T? Deserialize(string line, string file)
    {
        if (JobLine.FindFault(line) is { } fault)
        {
            log.Info("Skipped a damaged line in file {0}. Reason: {1}", file, fault);
            return null;
        }
        try
        {
            var (data, additional) = JobLine.Split(line);
            return serializer.Deserialize(data, additional);
        }
        catch (Exception e)
        {
            log.Error(e, "Error while deserializing saved call from file {0} -- skipping line.", file);
            return null;
        }
    }

    private void Write(T job, string? knownLine)
    {
        if (disableCallsForBatch || Serialize(job) is not { } line)
            return;
        // A job that was loaded still stands in its old file.
        if (line == knownLine)
            return;

        var bytes = Encoding.UTF8.GetBytes($"{line}\n");
        if (batcherSettings.MaxStorageUsage >= 1 && usedStorage + bytes.Length > batcherSettings.MaxStorageUsage)
        {
            log.Error(
                "Storage size limit is reached and couldn't write the job to the storage. MaxStorageUsage:{0} UsedStorage:{1}",
                batcherSettings.MaxStorageUsage,
                usedStorage
            );
            return;
        }
        try
        {
            currentFile ??= Create(BatchFile(openBatchId));
            currentFile.Stream.Write(bytes);
            currentFile.Flush(toDisk: false);
            usedStorage += bytes.Length;
        }
        catch (Exception e)
        {
            disableCallsForBatch = true;
            OnOutputException(
                e,
                "Could not write job to a file for backup, disabling future writes for the remainder of the batch.",
                job
            );
            CloseCurrentFile();
        }
    }

    private string? Serialize(T job)
    {
        try
        {
            var line = serializer.Serialize(job);
            if (JobLine.FindFault(line) is not { } fault)
                return line;
            log.Error("Validation error while serialize job call for batch {0}. Reason: {1}", openBatchId, fault);
        }
        catch (Exception e)
        {
            log.Error(e, "Could not serialize a job for backup.");
        }
        return null;
    }

    private IFileStreamWrapper Create(string file)
    {
        fileSystem.Directory.CreateDirectory(path);
        Delete(file);
        return fileSystem.FileStream(file, FileMode.Create, FileAccess.Write, FileShare.Read);
    }

    private void SwitchToNewBatch(int batchId)
    {
        CloseCurrentFile();
        openBatchId = batchId;
        disableCallsForBatch = false;
    }

    private void DeleteBatch(int batchId)
    {
        if (batchId == openBatchId)
            CloseCurrentFile();
        Delete(BatchFile(batchId));
        foreach (var (_, file) in leftFiles.FindAll(left => left.BatchId == batchId))
            Delete(file);
        leftFiles.RemoveAll(left => left.BatchId == batchId);
    }

    private void Delete(string file)
    {
        try
        {
            if (!fileSystem.File.Exists(file))
                return;
            var size = fileSystem.File.Size(file);
            fileSystem.File.SetAttributes(file, FileAttributes.Normal);
            fileSystem.File.Delete(file);
            usedStorage -= size;
        }
        catch (Exception e)
        {
            LogException(e, $"Could not delete {file}");
        }
    }

    private void CloseCurrentFile()
    {
        try
        {
            using (currentFile)
                currentFile?.Flush(toDisk: true);
        }
        catch (Exception e)
        {
            // After a write that failed everything is said.
            if (!disableCallsForBatch)
                OnOutputException(e, "Error while closing stream.", null);
        }
        currentFile = null;
    }

    private void OnOutputException(Exception exception, string message, T? job)
    {
        if (!IsDiskFull(exception))
        {
            LogException(exception, message);
            return;
        }
        log.Info(exception, "Disk is full. {0}", message);
        mainThreadDispatcher.Invoke(() =>
            EventsUtil.SafeInvoke(OnInsufficientJobStorage, log, this, new InsufficientJobStorageEventArgs<T>(job))
        );
    }

    private static bool IsDiskFull(Exception exception) =>
        exception is IOException
        && (exception.HResult & 0xFFFF) is var code
        && (OperatingSystem.IsWindows() ? code is 39 or 112 : code == 28);

    // What the app isn't allowed to do is no fault of the app.
    private static void LogException(Exception exception, string message) =>
        log.Log(
            exception is DirectoryNotFoundException or UnauthorizedAccessException ? LogLevel.Info : LogLevel.Error,
            exception,
            message,
            []
        );
}
