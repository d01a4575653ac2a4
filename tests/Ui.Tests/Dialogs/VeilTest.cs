using Lexaloo.App;
using Lexaloo.Ui;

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
        Assert.Equal(BlockerVariant.Dark, Stage.Find("DialogVeil").Get<InputDisablerViewModel>()!.BlockerVariant);

        dialog.Close();
        Stage.Frame();
        Stage.Tap("Button");
        Assert.Equal(2, _taps);
        Stage.RunUntil(() => !Stage.Has("Dim"));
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

    private void Begin()
    {
        Stage.Stage.Find("DialogRoot")!.Destroy();
        Stage.Show("scenes/UIRoot");
        Views.Template("Below", Below);
        Stage.Show("Below").Find("Button")!.Get<BasicButton>()!.OnTap.Raised += () => _taps++;
    }
}
