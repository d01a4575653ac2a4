/*
 * Takes one file and its folder through their whole life with FileSystem, on the real disk. Each
 * test gets a temporary folder of its own, which Dispose removes with all that is left in it.
 */
using Brisko.Core.Util;

namespace Lexaloo.Tests.Kit;

public sealed class FileSystemTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    private readonly FileSystem _files = new();

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void A_file_is_written_found_and_deleted()
    {
        var inner = Path.Combine(_folder, "a", "b");
        var path = Path.Combine(inner, "jobs.txt");
        _files.Directory.CreateDirectory(inner);
        // Creating a folder that exists is no error.
        _files.Directory.CreateDirectory(inner);
        using (var file = _files.FileStream(path, FileMode.CreateNew, FileAccess.Write, FileShare.None))
        {
            file.Stream.Write("12345"u8);
            file.Flush(toDisk: true);
            // The size is asked for while the file is still open, so the flush must have pushed
            // out all five bytes.
            Assert.Equal(5, _files.File.Size(path));
        }

        Assert.Equal([path], _files.Directory.GetFiles(inner));
        // Files in subfolders aren't listed.
        Assert.Empty(_files.Directory.GetFiles(_folder));
        // Only an empty folder can be deleted.
        Assert.Throws<IOException>(() => _files.Directory.Delete(inner));

        _files.File.Delete(path);
        // A missing file has size 0 instead of raising an error.
        Assert.Equal((false, 0), (_files.File.Exists(path), _files.File.Size(path)));
        _files.Directory.Delete(inner);
        Assert.False(_files.Directory.Exists(inner));
    }
}
