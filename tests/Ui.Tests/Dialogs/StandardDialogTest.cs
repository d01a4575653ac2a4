using Lexaloo.App;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Ui;

public sealed class StandardDialogTest : DialogTest
{
    private readonly List<string> _notes = [];

    [Theory]
    [InlineData("Primary", "primary closed")]
    [InlineData("SecondaryOutlined", "secondary closed")]
    [InlineData(null, "closed")]
    public void It_tells_how_it_was_answered(string? button, string notes)
    {
        var dialog = Show(new() { SecondaryButtonVariant = ButtonVariant.SolidBorder });
        if (button is null)
            App.Get<BackButtonManager>().BackButtonStack.OnBackButton();
        else
            Stage.Tap(button);
        Stage.RunUntil(() => dialog.IsClosed);
        Assert.Equal(notes, string.Join(' ', _notes));
    }

    [Fact]
    public void One_that_stays_open_still_hears_its_buttons()
    {
        var dialog = Show(new() { DisableClose = true });
        Stage.Tap("Primary");
        App.Get<BackButtonManager>().BackButtonStack.OnBackButton();
        Stage.Run(1);
        Assert.Equal(DialogLifecycle.Active, dialog.DialogState);
        Assert.Equal(["primary"], _notes);
    }

    [Theory]
    [InlineData(false, "Ann <lt>b>")]
    [InlineData(true, "Ann <b>")]
    public void What_players_wrote_shows_as_they_wrote_it(bool isMarkup, string shown)
    {
        Show(
            new()
            {
                BodyText = "Ann <b>",
                ShouldLocalizeBodyText = false,
                IsMarkup = isMarkup,
            }
        );
        Assert.Equal(shown, Stage.Text("PlainBody"));
        Assert.Equal("OK", Stage.Text("Primary/Text"));
        Assert.False(Stage.Has("Body"));
    }

    [Fact]
    public void Of_several_that_come_together_each_is_read_and_the_same_one_once()
    {
        var ann = Tell("Ann")!;
        Assert.Null(Tell("Ann"));
        var ben = Tell("Ben")!;
        Assert.Null(Tell("Ben"));
        Stage.RunUntil(() => ben.DialogState == DialogLifecycle.Active);
        Assert.Equal([ben.Dialog, ann.Dialog], Shown);

        DialogController? Tell(string name) =>
            Dialogs.SpawnStandardDialog("GenericErrorMessageDialog", texts: [("name", name)]);
    }

    private DialogController Show(StandardDialogData data)
    {
        var dialog = Dialogs.SpawnStandardDialog(
            data with
            {
                PrimaryCta = () => _notes.Add("primary"),
                SecondaryCta = () => _notes.Add("secondary"),
                OnClose = () => _notes.Add("closed"),
            }
        )!;
        Stage.RunUntil(() => dialog.DialogState == DialogLifecycle.Active);
        Stage.Run(0.5f);
        return dialog;
    }
}
