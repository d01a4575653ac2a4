using System.IO.Compression;
using Brisko.DLC;
using Quondle.DLC;

namespace Lexaloo.Tests.Services.Downloads;

public sealed class FileSystemsTest : IDisposable
{
    private readonly TempFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    [Theory]
    [InlineData("../secret")]
    [InlineData("a/../../secret")]
    [InlineData("../disk2/secret")]
    [InlineData("/secret")]
    public void Nothing_outside_of_the_folder_is_touched(string path)
    {
        var disk = _folder.Open("disk");
        foreach (var name in new[] { "secret", "disk2/secret" })
            Write(new FileRef(_folder.Open(""), name), "mine");
        if (path[0] == '/')
            path = _folder.Path + path;
        var file = new FileRef(disk, path);

        Action[] attempts =
        [
            () => file.Create(),
            () => file.OpenWrite(),
            () => file.OpenRead(),
            () => file.Delete(),
            () => disk.WriteWhole(path, _ => { }),
        ];

        Assert.All(attempts, attempt =>
            Assert.Contains("lies outside of", Assert.Throws<IOException>(attempt).Message)
        );
        Assert.All(_folder.Open("").ListAllFiles(), secret => Assert.Equal("mine", Read(secret)));
    }

    [Fact]
    public void A_folder_is_made_for_a_new_file_and_lists_what_it_holds()
    {
        var disk = _folder.Open("disk/");
        Assert.Throws<DirectoryNotFoundException>(() => new FileRef(disk, "a/b/c.bin").OpenRead());

        Write(new FileRef(disk, "a/b/c.bin"), "c");
        Write(new FileRef(disk, "x.bin"), "x");

        Assert.Equal(["a/b/c.bin", "x.bin"], disk.ListAllFiles().Select(file => file.Path).Order());
        Assert.Contains(new FileRef(_folder.Open("disk"), "x.bin"), disk.ListAllFiles());
        Assert.Equal(new FileRef(disk, "a/b/c.bin"), new FileRef(_folder.Open("disk/a"), "../a/./b/c.bin"));
        var closed = new StandardFileSystem(disk.RootPath, false, QuondleDLCInitHelper.GetFreeDiskSpace);
        Assert.Throws<DirectoryNotFoundException>(() => new FileRef(closed, "new/file").Create());
    }

    [Fact]
    public void A_copy_replaces_a_file_whole_or_not_at_all()
    {
        var disk = _folder.Open("disk");
        var (old, source) = (new FileRef(disk, "old"), new FileRef(disk, "source"));
        Write(old, "what was there before");
        Write(source, "new");

        var stop = new AsyncControlHandle { State = AsyncControlState.Cancel };
        var stopped = Assert.Throws<AsyncControlException>(() => source.CopyTo(old, new(AsyncControlHandle: stop)));
        Assert.Equal(AsyncControlState.Cancel, stopped.State);
        Assert.Throws<InvalidDataException>(() => source.CopyTo(old, new(MaxLength: 2)));
        Assert.Equal("what was there before", Read(old));

        source.CopyTo(old, new(MaxLength: 3));
        Assert.Equal("new", Read(old));
        Assert.Equal(2, disk.ListAllFiles().Count);
    }

    [Fact]
    public void Files_that_came_with_the_app_are_found_in_its_package_or_folder()
    {
        var disk = _folder.Open("");
        Write(new FileRef(disk, "plain/ui/a.txt"), "in a folder");
        using (var archive = ZipFile.Open(Path.Combine(_folder.Path, "base.apk"), ZipArchiveMode.Create))
        using (var writer = new StreamWriter(archive.CreateEntry("assets/ui/a.txt").Open()))
            writer.Write("in the package");

        using var plain = Open($"{_folder.Path}/plain");
        using var packaged = Open($"jar:file://{_folder.Path}/split_config.apk!/assets");

        Assert.Equal(("in a folder", "in the package"), (ReadA(plain), ReadA(packaged)));
        Assert.Equal((true, false), (plain.CanSeek, packaged.CanSeek));
        Assert.Equal((11, 14), (plain.GetFileLength("ui/a.txt"), packaged.GetFileLength("ui/a.txt")));
        Assert.False(packaged.FileExists("ui/A.txt"));
        Assert.Throws<FileNotFoundException>(() => packaged.OpenRead("ui/b.txt"));
        Assert.Throws<NotSupportedException>(() => plain.Create("ui/a.txt"));
        plain.Dispose();
        Assert.Throws<ObjectDisposedException>(() => plain.FileExists("ui/a.txt"));

        static string ReadA(FileSystem files) => Read(new FileRef(files, "ui/a.txt"));

        static StreamingAssetsFileSystem Open(string location) =>
            new(location, QuondleDLCInitHelper.ArchiveFileFactory, QuondleDLCInitHelper.GetFreeDiskSpace);
    }

    [Fact]
    public async Task An_archive_in_a_stream_is_read_by_one_after_another()
    {
        using var bytes = new MemoryStream();
        using (var archive = new ZipArchive(bytes, ZipArchiveMode.Create, leaveOpen: true))
            foreach (var name in new[] { "a", "b" })
                using (var writer = new StreamWriter(archive.CreateEntry(name).Open()))
                    writer.Write(name);
        using var files = new ArchiveFileSystem_Stream(QuondleDLCInitHelper.ArchiveFileFactory, bytes, false);

        var first = files.OpenRead("a");
        var second = Task.Run(() => Read(new FileRef(files, "b")));
        using (var reader = new StreamReader(first))
            Assert.Equal("a", reader.ReadToEnd());
        first.Dispose();

        Assert.Equal("b", await second);
        Assert.Equal("a", Read(new FileRef(files, "a")));
    }

    [Fact]
    public void A_damaged_archive_is_an_error_every_time()
    {
        using var damaged = new MemoryStream(new byte[100]);
        using var files = new ArchiveFileSystem_Stream(QuondleDLCInitHelper.ArchiveFileFactory, damaged, false);

        Assert.Throws<InvalidDataException>(() => files.FileExists("a"));
        Assert.Throws<InvalidDataException>(() => files.FileExists("a"));
    }

    [Fact]
    public void Only_what_a_manifest_names_survives_a_clean_up()
    {
        var disk = _folder.Open("disk");
        var tree = new ContentTree(disk, count: 4, length: 100);
        var kept = disk.ListAllFiles().ToHashSet();
        Write(new FileRef(disk, "old_AB.bin"), "old");
        Write(new FileRef(disk, "manifest.zip"), "kept by its owner");
        var deleter = new BulkFileDeleter(disk, null) { FilesToKeep = { new FileRef(disk, "manifest.zip") } };

        deleter.KeepAllFilesInManifests(tree.Manifest);
        deleter.DeleteAllFilesNotInFilesToKeep();

        Assert.Equal([.. kept, new FileRef(disk, "manifest.zip")], disk.ListAllFiles().ToHashSet());
    }

    private static void Write(FileRef file, string text)
    {
        using var writer = new StreamWriter(file.Create());
        writer.Write(text);
    }

    private static string Read(FileRef file)
    {
        using var reader = new StreamReader(file.OpenRead());
        return reader.ReadToEnd();
    }
}
