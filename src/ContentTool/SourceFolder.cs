namespace Lexaloo.ContentTool;

/// <summary>The repository's content: what people write, and the installed packages.</summary>
public sealed class SourceFolder(string root)
{
    public string PathOf(string name) => Path.GetFullPath(Path.Combine(root, name));

    public IEnumerable<string> Files(string folder, string pattern) =>
        Directory.GetFiles(PathOf(folder), pattern).Order(StringComparer.Ordinal);

    /// <summary>A file of an installed package; when it is missing, the error names the line that asks for the package.</summary>
    public string PackageFile(string package, string name)
    {
        var path = PathOf(Path.Combine("node_modules", package, name));
        if (File.Exists(path))
            return path;
        // An install that was cut short can look complete to npm; without this file the next build installs again.
        File.Delete(PathOf("node_modules/.package-lock.json"));
        var list = PathOf("package.json");
        var line = Array.FindIndex(File.ReadAllLines(list), text => text.Contains($"\"{package}\"")) + 1;
        throw new ContentException(
            list,
            Math.Max(line, 1),
            $"The package {package} has no file {name}. The next build installs all packages again."
        );
    }
}
