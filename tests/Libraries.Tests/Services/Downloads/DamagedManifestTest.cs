using System.Text;
using Brisko.DLC;
using Quondle.DLC;
using static Lexaloo.Tests.Services.Downloads.ManifestTest;

namespace Lexaloo.Tests.Services.Downloads;

/// <summary>Reading bad numbers is logged, thousands of them here.</summary>
public sealed class DamagedManifestTest : IDisposable
{
    private readonly RecordedLog _log = new();
    private readonly TempFolder _folder = new();
    private readonly Manifest _manifest;

    public DamagedManifestTest() =>
        _manifest = new ContentTree(_folder.Open("server"), count: 12, length: 100).Manifest;

    public void Dispose()
    {
        _log.Dispose();
        _folder.Dispose();
    }

    [Fact]
    public void A_damaged_container_is_an_error_or_still_the_same_manifest()
    {
        var intact = Write(_manifest);

        foreach (var damaged in Damage.CopiesOf(intact))
        {
            Manifest? read = null;
            Record.Exception(() => read = Read(damaged));
            if (read != null)
                Assert.Equal(intact, Write(read));
        }
    }

    [Fact]
    public void No_file_of_a_damaged_document_is_written_outside_of_its_folder()
    {
        var document = QuondleDLCInitHelper.ManifestSerializer.Serialize(_manifest);
        var paths = _manifest.AllFiles(null).Select(file => file.Path).ToHashSet();
        var disk = _folder.Open("server/disk");

        foreach (var damaged in Damage.CopiesOf(Encoding.UTF8.GetBytes(document)))
        {
            Manifest? read = null;
            Record.Exception(() => read = Deserialize(Encoding.UTF8.GetString(damaged)));
            foreach (var file in read?.AllFiles(file => !paths.Contains(file.Path)) ?? [])
                Record.Exception(() => file.MakeUncompressedFileRef(disk)?.Create().Dispose());
        }

        Assert.NotEmpty(disk.ListAllFiles());
        Directory.Delete(disk.RootPath, recursive: true);
        Assert.Equal(paths.Count, _folder.Open("").ListAllFiles().Count);
    }
}
