using Lexaloo.Client.Gallery;
using Lexaloo.Common.Identifiers;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Gallery;

/// <summary>What holds for every sample. Two projects look at one half each, side by side.</summary>
public partial class SamplesTest
{
    private static readonly Device Wide = Device.Window1280;
    private static readonly Device Phone = Wide with { Width = 375, Height = 812 };
    private static readonly string Scenes = Path.Combine(Repository.Root, "assets/views");

    private static readonly string[] WaysOut = ["Back", "Cancel", "Close", "CloseButton", "Done", "Later", "Leave"];

    /// <summary>Most screens have several samples, of which one is compared.</summary>
    private static readonly HashSet<string> ComparedScreens = [];

    public static TheoryData<string> Samples =>
        [.. SampleIndex.All.Keys.Concat(FindScenes()).Order().Where(static (_, place) => place % 2 == Half)];

    [Theory]
    [MemberData(nameof(Samples))]
    public void It_opens_without_a_mistake_and_has_room_for_what_it_says(string address)
    {
        var widened = LookInEachShape(address, out var people);
        string[] seen = [.. Apart.FindSeen(address, people)];
        Assert.True(seen.Length == 0, string.Join('\n', seen));
        if (!ComparedScreens.Add(widened.Screens))
            return;
        using var sample = new SampleStage(Wide, "de");
        sample.Show(address);
        // Some things move after a while.
        sample.Settle();
        string[] moved = [.. widened.FindMoved(new(sample.Stage))];
        Assert.True(moved.Length == 0, string.Join('\n', moved));
    }

    /// <summary>It becomes a tablet, and a phone again.</summary>
    private static TouchPlaces LookInEachShape(string address, out HashSet<HqxId> people)
    {
        using var sample = new SampleStage(Phone, "de");
        sample.Show(address);
        people = Apart.FindPeople(sample);
        Check(sample.Stage);
        // The gallery's own pages are no part of the game.
        string[] faults = address.StartsWith("gallery/")
            ? []
            : [.. Contrast.FindFaint(sample.Stage), .. TouchSizes.FindSmall(sample.Stage)];
        Assert.True(faults.Length == 0, string.Join('\n', faults));
        Resize(sample, Wide);
        var faultsAbroad = Languages.FindFaults(sample);
        // What grows with a text's box follows it a frame later.
        sample.Stage.StandStill();
        var widened = new TouchPlaces(sample.Stage);
        Resize(sample, Phone);
        Assert.Equal("", string.Join('\n', Clocks.FindStopped(sample)));
        faultsAbroad = [.. faultsAbroad, .. Languages.FindFaults(sample)];
        Assert.True(faultsAbroad.Length == 0, string.Join('\n', faultsAbroad));
        return widened;
    }

    private static void Resize(SampleStage sample, Device window)
    {
        Display.SetSize(window.Width, window.Height, fullScreen: false);
        sample.Settle();
        Check(sample.Stage);
    }

    private static void Check(TestStage stage)
    {
        Assert.Equal("", string.Join('\n', stage.CutTexts));
        Assert.Equal("", string.Join('\n', FindCoveredWaysOut(stage)));
        string[] covering = [.. Hints.FindCovering(stage)];
        Assert.True(covering.Length == 0, string.Join('\n', covering));
        foreach (var hint in stage.Stage.Roots.SelectMany(static root => root.Below<TooltipViewModel>()))
        {
            var area = StageTouch.AreaOf(hint.Object);
            var screen = hint.Object.Above<ScreenArea>() is { } above
                ? StageTouch.AreaOf(above.Object)
                : new Area(0, 0, Display.Width, Display.Height);
            Assert.Equal(area, area.Within(screen));
        }
    }

    /// <summary>Those whose middle can't be touched, as something else of the same dialog lies there.</summary>
    private static IEnumerable<string> FindCoveredWaysOut(TestStage stage) =>
        from dialog in stage.Stage.Roots.SelectMany(static root => root.Below<DialogBase>())
        from button in dialog.Object.Below<BasicButtonBase>()
        where WaysOut.Contains(button.Object.Name)
        let touch = new PointerEvent { Position = StageTouch.CenterOf(button.Object) }
        let touched = stage.Stage.Pointers.FindHit(touch)?.Object
        where touched is not null && dialog.Object.Holds(touched) && !button.Object.Holds(touched)
        select $"{touched.Path} lies over {button.Object.Path}";

    private static IEnumerable<string> FindScenes() =>
        Directory
            .GetFiles(Path.Combine(Scenes, "gallery"), "*.xml")
            .Select(static file => Path.ChangeExtension(Path.GetRelativePath(Scenes, file), null).Replace('\\', '/'));
}
