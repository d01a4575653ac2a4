using Lexaloo.App;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Ui;

public sealed class IntroductionTest : ViewTest
{
    private readonly List<string> _notes = [];

    public IntroductionTest()
    {
        App.AddRows(
            new ProtoFTUEDialogConfig
            {
                Id = "Tour",
                TitleKey = "dialog_ok",
                ButtonKey = "dialog_continue",
                ContentPrefabs = ["First", "Second", "Lost"],
                ShowNavigationArrows = true,
                ShowNotNowButton = true,
            },
            Page("First", ""),
            Page("Second", "dialog_cancel"),
            new ProtoSinglePanelFTUEDialog { Id = "Note", TitleKey = "dialog_ok" }
        );
    }

    private FTUECallbacks Callbacks =>
        new()
        {
            OnViewed = () => _notes.Add("viewed"),
            OnIndexChanged = page => _notes.Add($"page {page}"),
            OnContinue = () => _notes.Add("continued"),
            OnNotNow = () => _notes.Add("not now"),
            OnClose = () => _notes.Add("closed"),
        };

    protected override void AddManagers(ManagerTable table) => table.AddAllBelowFeatures();

    [Fact]
    public void Its_pages_are_turned_by_arrows_and_fingers()
    {
        App.Get<FTUEUIManager>().ShowMultiPanelDialog("Tour", Callbacks);
        Assert.Equal(["Invalid ProtoFTUEDialogContent.Id: Lost"], TakeErrors());
        App.Run(1);
        Assert.Equal((false, true), (Stage.Has("Back"), Stage.Has("Next")));
        Stage.Tap("Next");
        App.Run(1.5);
        Assert.Equal((true, false), (Stage.Has("Back"), Stage.Has("Next")));
        Assert.Equal("Cancel", Stage.Text("Panel/Title"));
        Stage.Drag("Pages", new System.Numerics.Vector2(200, 0));
        App.Run(1.5);
        Assert.Equal("OK", Stage.Text("Panel/Title"));
        Stage.Tap("Continue");
        App.Run(1);
        Assert.Equal(["viewed", "page 1", "page 0", "continued"], _notes);
    }

    [Theory]
    [InlineData("Tour", "NotNow", "not now")]
    [InlineData("Tour", "", "closed")]
    [InlineData("Note", "Continue", "continued")]
    [InlineData("Note", "Close", "closed")]
    [InlineData("Note", "", "closed")]
    public void Whoever_asked_hears_once_how_it_ended(string introduction, string button, string answer)
    {
        var manager = App.Get<FTUEUIManager>();
        _ =
            introduction == "Tour"
                ? manager.ShowMultiPanelDialog(introduction, Callbacks)
                : manager.ShowSinglePanelDialog(introduction, Callbacks);
        TakeErrors();
        App.Run(1);
        if (button == "")
            App.Get<BackButtonManager>().BackButtonStack.OnBackButton();
        else
            Stage.Tap(button);
        App.Run(1);
        Assert.Equal(["viewed", answer], _notes);
        Assert.False(App.Get<DialogManager>().HasDialogs);
    }

    [Fact]
    public void What_no_row_describes_does_not_show()
    {
        Assert.Null(App.Get<FTUEUIManager>().ShowMultiPanelDialog("Nothing", Callbacks));
        Assert.Equal(["There is no introduction Nothing"], TakeErrors());
    }

    private static ProtoFTUEDialogContent Page(string id, string title) =>
        new()
        {
            Id = id,
            PrefabPath = "ui/FTUEPage",
            TitleOverrideKey = title,
        };
}
