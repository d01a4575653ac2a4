/*
 * Reads shipped files from disk below a root folder, with absent ones yielding nothing.
 */
namespace Lexaloo.App;

/// <summary>Shipped files where the build has put them.</summary>
public sealed class ShippedFolder(string root) : IShippedFiles
{
    public Stream? Open(string path) =>
        File.Exists(Path.Combine(root, path)) ? File.OpenRead(Path.Combine(root, path)) : null;

    /// <summary>
    /// Paths are relative to the root, as Open takes them; subfolders aren't searched.
    /// </summary>
    public IEnumerable<string> List(string folder) =>
        Directory.Exists(Path.Combine(root, folder))
            ? Directory
                .EnumerateFiles(Path.Combine(root, folder))
                .Select(file => $"{folder}/{Path.GetFileName(file)}")
                .Order()
            : [];
}
