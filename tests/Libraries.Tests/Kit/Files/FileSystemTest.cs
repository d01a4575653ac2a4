using Brisko.Core.Util;

namespace Lexaloo.Tests.Kit;

public sealed class FileSystemTest : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly FileSystem files = new();

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void A_file_is_written_found_and_deleted()
    {
        var inner = Path.Combine(folder, "a", "b");
        var path = Path.Combine(inner, "jobs.txt");
        files.Directory.CreateDirectory(inner);
        files.Directory.CreateDirectory(inner);
        using (var file = files.FileStream(path, FileMode.CreateNew, FileAccess.Write, FileShare.None))
        {
            file.Stream.Write("12345"u8);
            file.Flush(toDisk: true);
            Assert.Equal(5, files.File.Size(path));
        }

        Assert.Equal([path], files.Directory.GetFiles(inner));
        Assert.Empty(files.Directory.GetFiles(folder));
        Assert.Throws<IOException>(() => files.Directory.Delete(inner));

        files.File.Delete(path);
        Assert.Equal((false, 0), (files.File.Exists(path), files.File.Size(path)));
        files.Directory.Delete(inner);
        Assert.False(files.Directory.Exists(inner));
    }
}
