using Brisko.Content.QLocalization;
using Brisko.Core.QLogger;

namespace Lexaloo.App;

/// <summary>Texts that come with the game, and those that bundles bring later. They lie in the same folder of each.</summary>
public sealed class FetchedTexts(IShippedFiles shipped) : IShippedFiles
{
    private readonly List<string> _folders = [];

    /// <param name="folder">Of a bundle.</param>
    /// <returns>Whether it is new.</returns>
    public bool Add(string folder)
    {
        if (_folders.Contains(folder))
            return false;
        _folders.Add(folder);
        return true;
    }

    public Stream? Open(string path) => Path.IsPathRooted(path) ? File.OpenRead(path) : shipped.Open(path);

    public IEnumerable<string> List(string folder) =>
        shipped
            .List(folder)
            .Concat(
                from bundle in _folders
                let texts = Path.Combine(bundle, folder)
                where Directory.Exists(texts)
                from file in Directory.EnumerateFiles(texts).Order()
                where IsReadable(file)
                select file.Replace('\\', '/')
            );

    // One that can't be read would cost all the others.
    private static bool IsReadable(string file)
    {
        using var stream = File.OpenRead(file);
        var read = StringBinarySerializer.Deserialize(stream);
        if (!read.IsSuccessful)
            Log<FetchedTexts>.Error("{0} is no file of texts: {1}", file, read.ErrorInfo.Message);
        return read.IsSuccessful;
    }
}
