using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text.RegularExpressions;
using Brisko.DLC;

namespace Lexaloo.App;

/// <summary>
/// The files that come with the game, where a manifest looks for them: it puts a hash into their names. A later version of a
/// file has another hash, and didn't come with the game.
/// </summary>
public sealed partial class ShippedFileSystem(IShippedFiles files) : ReadOnlyFileSystem
{
    private readonly ConcurrentDictionary<string, string> _hashes = [];

    public override bool CanSeek => true;

    public override bool FileExists(string relativePath)
    {
        var hash = Hash().Match(relativePath);
        var name = Hash().Replace(relativePath, "");
        using var file = files.Open(name);
        return file is not null
            && (
                !hash.Success
                || hash.Value[1..] == _hashes.GetOrAdd(name, _ => Convert.ToHexString(SHA1.HashData(file)))
            );
    }

    public override long GetFileLength(string relativePath)
    {
        using var file = OpenRead(relativePath);
        return file.Length;
    }

    public override string GetFullPath(string relativePath) => $"shipped/{relativePath}";

    public override Stream Open(string relativePath, FileMode mode, FileAccess access, FileShare share) =>
        files.Open(Hash().Replace(relativePath, ""))
        ?? throw new FileNotFoundException($"{relativePath} didn't come with the game.");

    [GeneratedRegex("_[0-9A-F]{40}(?=\\.|$)")]
    private static partial Regex Hash();
}
