using Lexaloo.App;
using Lexaloo.Ui;
using Lightbox;
using SkiaSharp;

namespace Lexaloo.Tests.Ui;

public sealed class VeilTest : DialogTest
{
    private const string Below = """
        <Template box="false">
          <Object name="Camera" box="false"><Camera/></Object>
          <Object name="Home">
            <Canvas mode="Camera" camera="#Camera"/>
            <CanvasRaycaster/>
            <Use template="common/Button" at="center"/>
          </Object>
        </Template>
        """;

    private const string Above = """
        <Template box="false">
          <Object name="DialogRoot" box="false" layer="Dialog"/>
          <Use template="ui/Veil" name="DialogVeil"/>
        </Template>
        """;

    private int _taps;

    protected override void AddManagers(ManagerTable table)
    {
        base.AddManagers(table);
        table.AddPointers();
    }

    [Fact]
    public void What_lies_below_a_dialog_can_be_touched_again_as_soon_as_that_closes()
    {
        Begin();
        Add<FirstViewModel>(at: "top");
        Stage.Tap("Button");
        var dialog = Open<FirstViewModel>();
        Assert.Throws<InvalidOperationException>(() => Stage.Tap("Button"));
        var veil = Stage.Find("Dim").Above<InputDisablerViewModel>()!;
        Assert.Equal(BlockerVariantOrOpaque.Dark, veil.BlockerVariantOrOpaque);

        dialog.Close();
        Stage.Frame();
        Stage.Tap("Button");
        Assert.Equal(2, _taps);
        Stage.RunUntil(() => !Stage.Has("Dim"));
    }

    [Fact]
    public void What_lies_below_stays_dark_between_two_dialogs()
    {
        OpenAndClose();
        Stage.Run(0.15f);
        Add<SecondViewModel>(at: "top");
        Open<SecondViewModel>();
        Assert.InRange(Stage.Find("Dim").Get<Group>()!.Alpha, 0.6f, 1);
    }

    [Fact]
    public void What_lies_below_stays_dark_while_the_player_waits_for_the_next_dialog()
    {
        OpenAndClose();
        using (Dialogs.Waits.Begin())
        {
            Stage.Run(0.45f);
            Assert.InRange(Stage.Find("Dim").Get<Group>()!.Alpha, 0.6f, 1);
        }
        Stage.RunUntil(() => !Stage.Has("Dim"));
    }

    [Fact]
    public void A_page_can_be_touched_when_a_dialog_below_it_has_closed()
    {
        Begin();
        var below = Open<FirstViewModel>();
        Add<SecondViewModel>("canSeeThrough='false'", at: "top");
        var page = Open<SecondViewModel>();
        below.Close();
        for (var frames = 0; frames < 30; frames++)
        {
            Stage.Frame();
            Assert.True(Stage.CanTap("SecondViewModelPanel"));
        }
        page.Close();
        Stage.RunUntil(() => Stage.CanTap("Button"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_page_that_opens_from_a_dialog_comes_over_its_veil(bool closes)
    {
        Begin();
        Add<SecondViewModel>("canSeeThrough='false'", at: "top");
        var dialog = Open<FirstViewModel>();
        Stage.RunUntil(() => Stage.Has("Dim"));
        if (closes)
            dialog.Close();
        var page = Open<SecondViewModel>().Dialog!.Below<Camera>().First();
        for (var frames = 0; frames < 30 && Stage.Has("Dim"); frames++)
        {
            var veil = Stage.Find("Dim").Above<Canvas>()!.Root.Camera;
            Assert.True(veil?.Depth <= page.Depth && (closes || veil != page));
            Stage.Frame();
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_tap_beside_a_dialog_closes_it_if_it_wants_that(bool closes)
    {
        Begin();
        Add<FirstViewModel>($"canSeeThrough='true' dismissOnTapOutside='{closes}'", at: "top");
        var dialog = Open<FirstViewModel>();
        Stage.Tap("Dim");
        Stage.Run(1);
        Assert.Equal(closes, dialog.IsClosed);
    }

    [Fact]
    public void A_dialog_that_another_one_covers_gets_dark_and_bright_again_slowly_and_all_around_stays_as_it_is()
    {
        Begin();
        Add<FirstViewModel>(at: "top");
        Add<SecondViewModel>(at: "bottom");
        Open<FirstViewModel>();
        Stage.Run(1);
        var (bright, around) = Look();
        var above = Dialogs.SpawnDialogWithData<SecondViewModel>()!;
        var dark = Follow(bright);
        Assert.True(dark < bright / 2);
        above.Close();
        Assert.Equal(bright, Follow(dark));

        int Follow(int last)
        {
            for (var frames = 0; frames < 25; frames++)
            {
                Stage.Frame();
                var (now, aroundNow) = Look();
                Assert.InRange(now, last - bright / 5, last + bright / 5);
                Assert.InRange(aroundNow, around - 2, around + 2);
                last = now;
            }
            return last;
        }
    }

    [Fact]
    public void A_slow_device_draws_nothing_behind_the_veil()
    {
        Begin();
        foreach (var level in (PerformanceLevel[])[PerformanceLevel.Med, PerformanceLevel.Low])
        {
            PerformanceFeatures.PerformanceLevel = level;
            var dialog = Open<FirstViewModel>();
            Stage.Run(1);
            Assert.Equal(level == PerformanceLevel.Low, Dialogs.DialogStack.IsDialogStackOpaque.Value);
            dialog.Close();
            Stage.Frame();
            Assert.False(Dialogs.DialogStack.IsDialogStackOpaque.Value);
            Stage.RunUntil(() => dialog.IsClosed);
        }
    }

    /// <summary>How bright the middle of a dialog at the top is, and the edge of the screen.</summary>
    private (int Dialog, int Edge) Look()
    {
        var file = Path.GetTempFileName();
        Stage.Picture(file);
        using var picture = SKBitmap.Decode(file);
        File.Delete(file);
        return (picture.GetPixel(picture.Width / 2, 50).Green, picture.GetPixel(5, picture.Height / 2).Green);
    }

    /// <summary>The player has looked at a dialog, which goes now.</summary>
    private void OpenAndClose()
    {
        Begin();
        Add<FirstViewModel>(at: "top");
        var dialog = Open<FirstViewModel>();
        Stage.Run(1);
        dialog.Close();
    }

    private void Begin()
    {
        Stage.Stage.Find("DialogRoot")!.Destroy();
        Views.Template("Above", Above);
        Stage.Show("Above");
        Views.Template("Below", Below);
        Stage.Show("Below").Find("Button")!.Get<BasicButton>()!.OnTap.Raised += () => _taps++;
    }
}
