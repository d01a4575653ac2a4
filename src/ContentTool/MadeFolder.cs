using System.Collections.Concurrent;
using System.Text;

namespace Lexaloo.ContentTool;

/// <summary>The folder that the game reads. Files that did not change keep their time stamps.</summary>
public sealed class MadeFolder(string root)
{
    private readonly ConcurrentDictionary<string, bool> _made = new();

    public void Write(string name, ReadOnlySpan<byte> bytes)
    {
        var path = Path.GetFullPath(Path.Combine(root, name));
        if (!_made.TryAdd(path, true))
            throw new InvalidOperationException($"{name} is made twice.");
        if (File.Exists(path) && bytes.SequenceEqual(File.ReadAllBytes(path)))
            return;
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, bytes);
    }

    public void Write(string name, string text) => Write(name, Encoding.UTF8.GetBytes(text));

    public void Copy(string name, string from) => Write(name, File.ReadAllBytes(from));

    /// <summary>The stamp stays, and so do the files that the game itself packed.</summary>
    public void DeleteWhatWasNotMade()
    {
        var packed = Path.GetFullPath(Path.Combine(root, "packed")) + Path.DirectorySeparatorChar;
        foreach (var file in Directory.GetFiles(root, "*", SearchOption.AllDirectories).Select(Path.GetFullPath))
        {
            var isKept = _made.ContainsKey(file) || Path.GetFileName(file) == "made" || file.StartsWith(packed);
            if (!isKept)
                File.Delete(file);
        }
    }
}
