using System.Text;

namespace Brisko.Plenk.Services.Common;

// What a batch could not deliver. Its jobs move to a file of their own in one step, by a name that also tells which files
// it replaces: a kill before that leaves the old files, a kill after it only what is still to be deleted.
public partial class FileJobStorage<T>
{
    // Rests have numbers of their own, so that no batch ever takes their files.
    private const int FirstRest = 1_000_000_000;
    private const char Replaces = '-';

    private readonly List<(int BatchId, string Line)> _undelivered = [];
    private int _nextRest = FirstRest;

    private void Remember(T job, int batchId)
    {
        if (Serialize(job) is { } line)
            _undelivered.Add((batchId, line));
    }

    /// <param name="nextBatchId">The batch that takes along what this one could not deliver.</param>
    private void EndBatch(int batchId, int nextBatchId)
    {
        if (batchId == _openBatchId)
            CloseCurrentFile();
        var ended = _leftFiles.FindAll(left => left.BatchId == batchId).ConvertAll(left => left.File);
        if (_fileSystem.File.Exists(BatchFile(batchId)))
            ended.Add(BatchFile(batchId));
        _leftFiles.RemoveAll(left => left.BatchId == batchId);

        var lines = _undelivered.FindAll(job => job.BatchId == batchId).ConvertAll(job => job.Line);
        _undelivered.RemoveAll(job => job.BatchId == batchId);
        if (lines.Count == 0)
            ended.ForEach(Delete);
        else
            Replace(ended, lines, nextBatchId);
    }

    private void Replace(List<string> files, List<string> lines, int nextBatchId)
    {
        var rest = FileOf(_nextRest);
        var replacing = FileOf([_nextRest, .. files.Select(file => NumbersOf(Path.GetFileName(file))[0])]);
        var bytes = Encoding.UTF8.GetBytes(string.Concat(lines.Select(line => $"{line}\n")));
        try
        {
            var unfinished = rest + ".new";
            _fileSystem.Directory.CreateDirectory(_path);
            using (var file = _fileSystem.FileStream(unfinished, FileMode.Create, FileAccess.Write, FileShare.None))
            {
                file.Stream.Write(bytes);
                file.Flush(toDisk: true);
            }
            _fileSystem.File.Move(unfinished, replacing);
        }
        catch (Exception e)
        {
            OnOutputException(e, "Could not store again what a batch could not deliver.", null);
            _leftFiles.AddRange(files.Select(file => (nextBatchId, file)));
            return;
        }
        _nextRest++;
        _usedStorage += bytes.Length;
        files.ForEach(Delete);
        if (Rename(replacing, rest))
            _leftFiles.Add((nextBatchId, rest));
    }

    // The numbers of the replaced files come back with later batches, so the name may not stay.
    private bool Rename(string replacing, string rest)
    {
        try
        {
            if (replacing != rest)
                _fileSystem.File.Move(replacing, rest);
            return true;
        }
        catch (Exception e)
        {
            LogException(e, $"Could not rename {replacing}");
            Delete(replacing);
            return false;
        }
    }

    private void DeleteReplaced(List<(string File, int[] Numbers)> files)
    {
        var replaced = files.SelectMany(file => file.Numbers.Skip(1)).ToHashSet();
        foreach (var (file, _) in files.FindAll(file => replaced.Contains(file.Numbers[0])))
            Delete(file);
        files.RemoveAll(file => replaced.Contains(file.Numbers[0]));
    }
}
