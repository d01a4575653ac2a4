using Lexaloo.Client.Gallery;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Gallery;

/// <summary>What holds for every sample. Two projects look at one half each, side by side.</summary>
public partial class SamplesTest
{
    private static readonly Device Phone = Device.Window1280 with { Width = 375, Height = 812 };
    private static readonly string Scenes = Path.Combine(Repository.Root, "assets/views");

    public static TheoryData<string> Samples =>
        [.. SampleIndex.All.Keys.Concat(FindScenes()).Order().Where(static (_, place) => place % 2 == Half)];

    [Theory]
    [MemberData(nameof(Samples))]
    public void It_opens_without_a_mistake_and_has_room_for_what_it_says(string address)
    {
        using var sample = new SampleStage(Phone, "de");
        sample.Show(address);
        Check(sample.Stage);
        // It becomes a tablet.
        Display.SetSize(1280, 800, fullScreen: false);
        sample.Settle();
        Check(sample.Stage);
    }

    private static void Check(TestStage stage)
    {
        Assert.Equal("", string.Join('\n', stage.CutTexts));
        var screen = new Area(0, 0, Display.Width, Display.Height);
        foreach (var hint in stage.Stage.Roots.SelectMany(static root => root.Below<TooltipViewModel>()))
        {
            var area = StageTouch.AreaOf(hint.Object);
            Assert.Equal(area, area.Within(screen));
        }
    }

    private static IEnumerable<string> FindScenes() =>
        Directory
            .GetFiles(Path.Combine(Scenes, "gallery"), "*.xml")
            .Select(static file => Path.ChangeExtension(Path.GetRelativePath(Scenes, file), null).Replace('\\', '/'));
}
