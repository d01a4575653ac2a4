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
    private readonly List<(int BatchId, string File)> _leftFiles = [];

    private IFileStreamWrapper? _currentFile;
    private int _openBatchId;
    private int _firstFileNumber;
    private long _usedStorage;
    private bool _disableCallsForBatch;

    private string BatchFile(int batchId) => FileOf(_firstFileNumber + batchId);

    private string FileOf(params int[] numbers) =>
        Path.Combine(_path, $"{_fileName}{string.Join(Replaces, numbers)}{Extension}");

    private void LoadJobs()
    {
        var files = FindFiles();
        DeleteReplaced(files);
        _usedStorage = 0;
        // The files of this run are numbered on from there, and so overwrite nothing.
        int[] numbers = [.. files.SelectMany(file => file.Numbers)];
        _firstFileNumber = numbers.Where(number => number < FirstRest).DefaultIfEmpty(-1).Max() + 1;
        _nextRest = numbers.Append(FirstRest - 1).Max() + 1;
        foreach (var (file, _) in files)
            LoadJobs(file);
    }

    /// <returns>The oldest jobs first.</returns>
    private List<(string File, int[] Numbers)> FindFiles()
    {
        try
        {
            if (!_fileSystem.Directory.Exists(_path))
                return [];
            var files =
                from file in _fileSystem.Directory.GetFiles(_path)
                let numbers = NumbersOf(Path.GetFileName(file))
                where numbers.Length > 0
                orderby numbers[0] < FirstRest, numbers[0]
                select (file, numbers);
            return [.. files];
        }
        catch (Exception e)
        {
            LogException(e, $"Error while getting a file list from the directory {_path}");
            return [];
        }
    }

    /// <returns>The file's own number, then those of the files that it replaces; none for a file of somebody else.</returns>
    private int[] NumbersOf(string name)
    {
        if (
            !name.StartsWith(_fileName, StringComparison.Ordinal) || !name.EndsWith(Extension, StringComparison.Ordinal)
        )
            return [];
        var texts = name[_fileName.Length..^Extension.Length].Split(Replaces);
        var numbers = new int[texts.Length];
        for (var i = 0; i < texts.Length; i++)
            if (!int.TryParse(texts[i], NumberStyles.None, null, out numbers[i]))
                return [];
        return numbers;
    }

    private void LoadJobs(string file)
    {
        Queue<string> lines;
        try
        {
            _usedStorage += _fileSystem.File.Size(file);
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
        Log.Info("Loaded {0} calls from {1}.", jobs.Count, file);
        if (jobs.Count == 0)
            Delete(file);
        else
            _mainThreadDispatcher.Invoke(() => Announce(file, jobs));
    }

    private Queue<string> ReadNewestLines(string file)
    {
        var lines = new Queue<string>();
        var dropped = 0;
        var reader = new LineReader();
        using var stream = _fileSystem.FileStream(file, FileMode.Open, FileAccess.Read, FileShare.Read);
        // Short games leave many small files.
        var buffer = new byte[Math.Clamp(stream.Stream.Length, 1, ReadSize)];
        while (stream.Stream.Read(buffer) is var size and > 0)
        {
            ReadOnlySpan<byte> piece = buffer.AsSpan(0, size);
            while (reader.Read(ref piece) is { } line)
            {
                lines.Enqueue(line);
                if (lines.Count <= _batcherSettings.MaxQueuedJobs)
                    continue;
                lines.Dequeue();
                dropped++;
            }
        }
        if (dropped > 0)
            Log.Info("Dropped {0} calls from {1} due to queue size limits.", dropped, file);
        return lines;
    }

    private T? Deserialize(string line, string file)
    {
        if (JobLine.FindFault(line) is { } fault)
        {
            Log.Info("Skipped a damaged line in file {0}. Reason: {1}", file, fault);
            return null;
        }
        try
        {
            var (data, additional) = JobLine.Split(line);
            return _serializer.Deserialize(data, additional);
        }
        catch (Exception e)
        {
            Log.Error(e, "Error while deserializing saved call from file {0} -- skipping line.", file);
            return null;
        }
    }

    private void Write(T job, string? knownLine)
    {
        if (_disableCallsForBatch || Serialize(job) is not { } line)
            return;
        // A job that was loaded still stands in its old file.
        if (line == knownLine)
            return;

        var bytes = Encoding.UTF8.GetBytes($"{line}\n");
        if (_batcherSettings.MaxStorageUsage >= 1 && _usedStorage + bytes.Length > _batcherSettings.MaxStorageUsage)
        {
            Log.Error(
                "Storage size limit is reached and couldn't write the job to the storage. MaxStorageUsage:{0} UsedStorage:{1}",
                _batcherSettings.MaxStorageUsage,
                _usedStorage
            );
            return;
        }
        try
        {
            _currentFile ??= Create(BatchFile(_openBatchId));
            _currentFile.Stream.Write(bytes);
            _currentFile.Flush(toDisk: false);
            _usedStorage += bytes.Length;
        }
        catch (Exception e)
        {
            _disableCallsForBatch = true;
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
            var line = _serializer.Serialize(job);
            if (JobLine.FindFault(line) is not { } fault)
                return line;
            Log.Error("Validation error while serialize job call for batch {0}. Reason: {1}", _openBatchId, fault);
        }
        catch (Exception e)
        {
            Log.Error(e, "Could not serialize a job for backup.");
        }
        return null;
    }

    private IFileStreamWrapper Create(string file)
    {
        _fileSystem.Directory.CreateDirectory(_path);
        Delete(file);
        return _fileSystem.FileStream(file, FileMode.Create, FileAccess.Write, FileShare.Read);
    }

    private void SwitchToNewBatch(int batchId)
    {
        CloseCurrentFile();
        _openBatchId = batchId;
        _disableCallsForBatch = false;
    }

    private void Delete(string file)
    {
        try
        {
            if (!_fileSystem.File.Exists(file))
                return;
            var size = _fileSystem.File.Size(file);
            _fileSystem.File.SetAttributes(file, FileAttributes.Normal);
            _fileSystem.File.Delete(file);
            _usedStorage -= size;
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
            using (_currentFile)
                _currentFile?.Flush(toDisk: true);
        }
        catch (Exception e)
        {
            // After a write that failed everything is said.
            if (!_disableCallsForBatch)
                OnOutputException(e, "Error while closing stream.", null);
        }
        _currentFile = null;
    }

    private void OnOutputException(Exception exception, string message, T? job)
    {
        if (!IsDiskFull(exception))
        {
            LogException(exception, message);
            return;
        }
        Log.Info(exception, "Disk is full. {0}", message);
        _mainThreadDispatcher.Invoke(() =>
            EventsUtil.SafeInvoke(OnInsufficientJobStorage, Log, this, new InsufficientJobStorageEventArgs<T>(job))
        );
    }

    private static bool IsDiskFull(Exception exception) =>
        exception is IOException
        && (exception.HResult & 0xFFFF) is var code
        && (OperatingSystem.IsWindows() ? code is 39 or 112 : code == 28);

    // What the app isn't allowed to do is no fault of the app.
    private static void LogException(Exception exception, string message) =>
        Log.Log(
            exception is DirectoryNotFoundException or UnauthorizedAccessException ? LogLevel.Info : LogLevel.Error,
            exception,
            message,
            []
        );
}
