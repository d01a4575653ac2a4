/*
 * Checks when touches are kept from the game, from dialogs and from the board. Open dialogs do it
 * by the place at which they appear, and code does it by paired calls to disable and enable. A
 * last test taps a veil outside a dialog to see whether the dialog closes. The input system is
 * fetched before a dialog opens wherever it has to notice the opening.
 */
using Lexaloo.App;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Ui;

public sealed class InputDisablerTest : DialogTest
{
    private InputDisablerSystem Input => App.Get<InputDisablerSystem>();

    protected override void AddManagers(ManagerTable table)
    {
        base.AddManagers(table);
        table.AddPointers();
    }

    [Fact]
    public void What_lies_below_a_dialog_cannot_be_touched()
    {
        Assert.False(Input.InputDisabled);
        var dialog = Open<FirstViewModel>();
        // An ordinary dialog blocks the general and the dialog input but leaves the board's own
        // switch alone.
        Assert.Equal(
            (true, true, false),
            (Input.InputDisabled, Input.DialogInputDisabled, Input.GameboardInputDisabled)
        );
        dialog.Close();
        Stage.RunUntil(() => dialog.IsClosed);
        Assert.False(Input.InputDisabled);
    }

    [Fact]
    public void A_dialog_on_the_board_blocks_the_board()
    {
        Add<SecondViewModel>(change: row => row.SpawnLocation = DialogSpawnLocation.GameboardTop);
        // The anchor has to exist before the dialog opens at the top of the board.
        _ = new SceneObject("TopDialogAnchor", box: false);
        _ = Input;
        Open<SecondViewModel>();
        Assert.Equal((false, true), (Input.DialogInputDisabled, Input.GameboardInputDisabled));
    }

    [Fact]
    public void Whoever_disables_the_input_enables_it_as_often()
    {
        // The calls are counted: after two to disable and one to enable, one is still open and the
        // input stays off.
        Input.DisableInput();
        Input.DisableInput();
        Input.EnableInput();
        Assert.True(Input.InputDisabled);
        Input.EnableInput();
        Assert.False(Input.InputDisabled);
    }

    /// <summary>
    /// The dialog closes only if its markup asks for it and its view model does not hold it open.
    /// </summary>
    [Theory]
    [InlineData(true, false, true)]
    [InlineData(false, false, false)]
    [InlineData(true, true, false)]
    public void A_tap_on_the_veil_closes_the_top_dialog_if_that_wants_it(bool wants, bool keepsOpen, bool closes)
    {
        _ = Input;
        Add<FirstViewModel>($"canSeeThrough='true' dismissOnTapOutside='{(wants ? "true" : "false")}'");
        var dialog = Open<FirstViewModel>();
        dialog.Dialog!.Get<FirstViewModel>()!.KeepsOpen = keepsOpen;
        // The veil draws nothing but can still be hit, and it lies at the bottom of the screen.
        Views.Template(
            "Veil",
            "<Template size='300 20' at='bottom'><NonDrawingGraphic/><DismissOnTapOutside/></Template>"
        );
        Stage.Show("Veil");
        Stage.Tap("Veil");
        Stage.Run(1);
        Assert.Equal(closes, dialog.IsClosed);
    }
}
