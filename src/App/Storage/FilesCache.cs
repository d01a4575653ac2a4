using System.Diagnostics.CodeAnalysis;
using Brisko.Core.QLogger;

namespace Lexaloo.App;

/// <summary>Fetched files on this device, in a folder for each <see cref="ProtoAssetCache"/>.</summary>
/// <param name="rootPath">None where the device keeps nothing.</param>
/// <param name="rows">Read when the first file is asked for.</param>
public sealed class FilesCache(string? rootPath, Func<IEnumerable<ProtoAssetCache>> rows)
{
    private const long BytesPerMB = 1024 * 1024;

    private readonly Lazy<Dictionary<string, FilesCacheInstance>>? _caches =
        rootPath == null ? null : new(() => Open(rootPath, rows()));

    /// <summary>By the id of its row. None where the device keeps nothing.</summary>
    public FilesCacheInstance? this[string cacheId] => _caches?.Value[cacheId];

    /// <summary>Folders of this name lie where they should: rows may come from elsewhere.</summary>
    internal static bool IsPlainName([NotNullWhen(true)] string? name) =>
        !string.IsNullOrWhiteSpace(name)
        && name.Trim('.').Length > 0
        && name.All(static letter => char.IsAsciiLetterOrDigit(letter) || letter is '-' or '_' or '.');

    private static Dictionary<string, FilesCacheInstance> Open(string rootPath, IEnumerable<ProtoAssetCache> rows)
    {
        var caches = new Dictionary<string, FilesCacheInstance>();
        foreach (var row in rows)
        {
            if (!IsPlainName(row.DiskFolderName))
                throw new InvalidDataException($"{row.DiskFolderName} isn't the name of a folder");
            caches.Add(row.Id, new(Path.Combine(rootPath, row.DiskFolderName), row.DiskCacheSizeMB * BytesPerMB));
        }
        DeleteAllBut([.. caches.Values.Select(static cache => cache.FolderPath)], rootPath);
        return caches;
    }

    private static void DeleteAllBut(HashSet<string> folders, string rootPath)
    {
        try
        {
            foreach (var folder in Directory.Exists(rootPath) ? Directory.GetDirectories(rootPath) : [])
            {
                if (folders.Contains(folder))
                    continue;
                Directory.Delete(folder, recursive: true);
                Log<FilesCache>.Info("Cleared stale cache {0} that is no longer defined by ProtoData", folder);
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log<FilesCache>.Error(e, "Error while deleting deprecated directories");
        }
    }
}
