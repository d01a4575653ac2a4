using Lexaloo.Client.Gallery;
using Lightbox;

namespace Lexaloo.Tests.Gallery;

public class SampleStageTest
{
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
