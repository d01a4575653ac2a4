using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Lexaloo.Common.Tasks;

namespace Lexaloo.App;

/// <summary>
/// Keeps fetched files in a folder. When it is full, those that were written longest ago make room. What goes wrong is
/// logged, and costs a file.
/// </summary>
/// <param name="maxFolderSize">In bytes; zero for no limit.</param>
public sealed class FilesCacheInstance(string folderPath, long maxFolderSize)
{
    private readonly Lock _lock = new();

    public string FolderPath => folderPath;

    public bool IsFileCached(string fileName) => File.Exists(PathOf(fileName));

    /// <returns>None when there is no such file.</returns>
    public Task<byte[]?> GetData(string fileName) =>
        Aside.Run(() =>
        {
            try
            {
                return IsFileCached(fileName) ? File.ReadAllBytes(PathOf(fileName)) : null;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Log<FilesCache>.Error(e, "Failed to read data from cache: FilePath={0}", PathOf(fileName));
                return null;
            }
        });

    /// <returns>Whether it was written.</returns>
    public Task<bool> PutData(string fileName, byte[] data) =>
        Aside.Run(() =>
        {
            lock (_lock)
            {
                try
                {
                    if (!EnsureFreeSpace(data.Length))
                        return false;
                    WholeFile.Write(PathOf(fileName), data);
                    return true;
                }
                catch (Exception e) when (e is IOException or UnauthorizedAccessException)
                {
                    Log<FilesCache>.Error(e, "Failed to put data to cache file: FilePath={0}", PathOf(fileName));
                    return false;
                }
            }
        });

    public bool TryDeleteFile(string fileName)
    {
        try
        {
            if (!IsFileCached(fileName))
                return false;
            File.Delete(PathOf(fileName));
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log<FilesCache>.Error(e, "Failed to delete {0}", fileName);
            return false;
        }
    }

    private bool EnsureFreeSpace(long requiredFreeSize)
    {
        if (maxFolderSize <= 0 || !Directory.Exists(folderPath))
            return true;
        if (requiredFreeSize > maxFolderSize)
        {
            Log<FilesCache>.Error("Requested size is larger than max folder size");
            return false;
        }
        var files = new DirectoryInfo(folderPath).GetFiles("*", SearchOption.AllDirectories);
        var size = files.Sum(static file => file.Length);
        foreach (var file in files.OrderBy(static file => file.LastWriteTimeUtc))
        {
            if (size + requiredFreeSize <= maxFolderSize)
                break;
            size -= file.Length;
            file.Delete();
        }
        return size + requiredFreeSize <= maxFolderSize;
    }

    private string PathOf(string fileName) =>
        FilesCache.IsPlainName(fileName)
            ? Path.Combine(folderPath, fileName)
            : throw new ArgumentException($"{fileName} isn't the name of a file", nameof(fileName));
}
