using System.IO.Compression;
using System.Text;
using Lexaloo.ContentTool;

namespace Lexaloo.Tests.ContentTool;

/// <summary>A folder for content of each test's own.</summary>
public abstract class ContentToolTest : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory();

    protected SourceFolder Source => new(_folder.FullName);
    protected MadeFolder Made => new(Path.Combine(_folder.FullName, "made"));

    public void Dispose()
    {
        GC.SuppressFinalize(this);
        _folder.Delete(recursive: true);
    }

    protected string Write(string name, ReadOnlySpan<byte> bytes)
    {
        var path = Path.GetFullPath(Path.Combine(_folder.FullName, name));
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, bytes);
        return path;
    }

    protected string Write(string name, string text) => Write(name, Encoding.UTF8.GetBytes(text));

    protected byte[] ReadMade(string name) => File.ReadAllBytes(Path.Combine(_folder.FullName, "made", name));

    protected static List<string> Errors(Action make) => [.. ContentException.Catch(make).Select(error => $"{error}")];

    protected static byte[] Compress(string text)
    {
        // The platform packs nothing into nothing, unlike the tools that people use.
        if (text == "")
            return Convert.FromHexString("1F8B08000000000000030300" + "0000000000000000");
        using var file = new MemoryStream();
        using (var gzip = new GZipStream(file, CompressionLevel.Optimal))
            gzip.Write(Encoding.UTF8.GetBytes(text));
        return file.ToArray();
    }
}
