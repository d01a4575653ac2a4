using Lexaloo.Client.Gallery;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Gallery;

public class GallerySamplesTest
{
    private static readonly Device Phone = Device.Window1280 with { Width = 375, Height = 812 };
    private static readonly string Scenes = Path.Combine(Repository.Root, "assets/views");

    public static TheoryData<string> Samples =>
        [
            .. SampleIndex.All.Keys.Order(),
            .. Directory
                .GetFiles(Path.Combine(Scenes, "gallery"), "*.xml")
                .Select(file => Path.ChangeExtension(Path.GetRelativePath(Scenes, file), null).Replace('\\', '/'))
                .Order(),
        ];

    [Theory]
    [MemberData(nameof(Samples))]
    public void It_opens_without_a_mistake_and_has_room_for_its_texts(string address)
    {
        using var sample = new SampleStage(Phone, "de");
        sample.Show(address);
        Assert.Equal("", string.Join('\n', sample.Stage.CutTexts));
        // It becomes a tablet.
        Display.SetSize(1280, 800, fullScreen: false);
        sample.Settle();
        Assert.Equal("", string.Join('\n', sample.Stage.CutTexts));
    }

    /// <summary>Else nobody could tell what a change has changed.</summary>
    [Fact]
    public void It_looks_the_same_each_time()
    {
        var folder = Directory.CreateTempSubdirectory();
        string[] files = [.. new[] { "first", "second", "both" }.Select(name => Path.Combine(folder.FullName, name))];
        foreach (var file in files[..2])
        {
            using var sample = new SampleStage(Device.Phone375, "de");
            sample.Show("GamesListSamples/Games");
            sample.Stage.Picture(file);
        }
        Assert.False(Snapshot.SaveChange(files[0], files[1], files[2]));
        folder.Delete(recursive: true);
    }
}
