using System.Collections.Concurrent;
using System.IO.Compression;
using Brisko.DLC;

namespace Lexaloo.App;

/// <summary>Where bundles are unpacked. One is there whole or not at all.</summary>
/// <param name="path">Nothing else lies in this folder.</param>
public sealed class BundleFolder(string path)
{
    /// <summary>No honest bundle is as large.</summary>
    private const long MaxLength = 512L << 20;

    private const string Unfinished = ".new";

    /// <summary>Several may need the same bundle at once, also beside the main thread. One unpacks it for all.</summary>
    private readonly ConcurrentDictionary<string, Lock> _turns = [];

    /// <param name="hash">Of the bundle; others of the same name may follow.</param>
    /// <returns>The folder with its files.</returns>
    /// <exception cref="InvalidDataException">It has files that lead elsewhere, or no end.</exception>
    public string Unpack(FileRef bundle, string hash)
    {
        var folder = Path.Combine(path, hash);
        lock (_turns.GetOrAdd(hash, static _ => new Lock()))
            if (!Directory.Exists(folder))
                UnpackInto(folder, bundle);
        return folder;
    }

    private static void UnpackInto(string folder, FileRef bundle)
    {
        var fresh = folder + Unfinished;
        if (Directory.Exists(fresh))
            Directory.Delete(fresh, recursive: true);
        Directory.CreateDirectory(fresh);
        try
        {
            // Somebody may have it checked meanwhile, who opens it for writing.
            using var stream = bundle.Open(FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
            using var archive = new ZipArchive(stream, ZipArchiveMode.Read);
            var left = MaxLength;
            foreach (var entry in archive.Entries.Where(static entry => !entry.FullName.EndsWith('/')))
            {
                var file = Path.GetFullPath(Path.Combine(fresh, entry.FullName));
                if (!file.StartsWith(Path.GetFullPath(fresh) + Path.DirectorySeparatorChar, StringComparison.Ordinal))
                    throw new InvalidDataException($"{bundle} has a file outside of its folder: {entry.FullName}");
                Directory.CreateDirectory(Path.GetDirectoryName(file)!);
                using var source = entry.Open();
                using var target = File.Create(file);
                StreamUtil.Copy(source, target, new StreamCopyArgs(MaxLength: left));
                left -= target.Length;
            }
            Directory.Move(fresh, folder);
        }
        catch
        {
            Directory.Delete(fresh, recursive: true);
            throw;
        }
    }

    /// <summary>Forgets all bundles but these.</summary>
    public void Keep(IEnumerable<string> hashes)
    {
        if (!Directory.Exists(path))
            return;
        var kept = hashes.ToHashSet();
        foreach (var folder in Directory.GetDirectories(path))
            // One of them may just be unpacked.
            if (!kept.Contains(Path.GetFileName(folder).Replace(Unfinished, "")))
                Directory.Delete(folder, recursive: true);
    }
}
