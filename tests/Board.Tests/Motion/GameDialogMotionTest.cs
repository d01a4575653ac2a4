using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Board;

public sealed class GameDialogMotionTest : IDisposable
{
    private const string Players = """
        <Object name="Left" at="center" size="50 50" pos="-60 20">
          <Object name="LeftName" at="fill"><Group/></Object>
        </Object>
        <Object name="LeftStart" at="center" size="50 50" pos="-400 0" scale="2 2 1"/>
        <Object name="Right" at="center" size="50 50" pos="60 20">
          <Object name="RightName" at="fill"><Group/></Object>
        </Object>
        <Object name="RightStart" at="center" size="50 50" pos="400 0"/>
        <Object name="Versus" at="center" size="50 50"><Group/></Object>
        <Object name="Title" at="center" size="50 50"><Group/></Object>
        <Object name="Subtitle" at="center" size="50 50"><Group/></Object>
        <Object name="Close" at="center" size="50 50"><Group/></Object>
        <Object name="Footer" at="bottom" size="300 50"><Group/></Object>
        """;

    private readonly TestApp _app = new(table => table.AddAllBelowFeatures());
    private readonly TestViews _views;

    public GameDialogMotionTest()
    {
        _views = new TestViews(_app.Stage);
    }

    public void Dispose()
    {
        _views.Dispose();
        _app.Dispose();
    }

    [Fact]
    public void The_end_of_a_game_shows_players_results_and_buttons_and_leaves_without_a_rest()
    {
        var dialog = Open(
            """
            <EndOfGameDialogTweenController canvasGroup="." versus="#Versus" title="#Title" subtitle="#Subtitle" closeButton="#Close"
              lowerSection="#Footer" statsCells="#Words #Hidden #Moves" slideUpOrigin="#Footer">
              <PlayerData>
                <PlayerTargeting target="#Left" startPosition="#LeftStart" textGroup="#LeftName"/>
                <PlayerTargeting target="#Right" startPosition="#RightStart" textGroup="#RightName"/>
              </PlayerData>
            </EndOfGameDialogTweenController>
            """,
            """
            <Object name="Words" at="center" size="200 20"/>
            <Object name="Hidden" at="center" size="200 20" active="false"/>
            <Object name="Moves" at="center" size="200 20" pos="0 -20"/>
            """
        );
        var (words, footer) = (Place("Words"), Place("Footer"));
        _app.Run(0.1);
        Assert.Equal((-400, 2), (Place("Left").LocalPosition.X, Place("Left").LocalScale.X));
        Assert.False(Find("Close").Get<Group>()!.BlocksTouches);
        var below = words.LocalPosition.Y;

        _app.Stage.RunUntil(() => dialog.DialogState == DialogLifecycle.Active);
        Assert.Equal((-60, 1), (Place("Left").LocalPosition.X, Place("Left").LocalScale.X));
        Assert.True(below < words.LocalPosition.Y);
        Assert.True(Find("Close").Get<Group>()!.BlocksTouches);
        Assert.Equal(0, footer.Box!.AnchoredPosition.Y);

        dialog.Close();
        _app.Run(0.6);
        Assert.Equal(DialogLifecycle.Closed, dialog.DialogState);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_start_of_a_game_goes_back_the_way_it_came_unless_it_was_skipped(bool isSkipped)
    {
        var dialog = Open(
            """
            <StartOfGameDialogTweenController canvasGroup="." playerContainer="#Versus" versus="#Versus" title="#Title" subtitle="#Subtitle"
              closeButton="#Close" footer="#Footer">
              <PlayerLeftData target="#Left" startPosition="#LeftStart" textGroup="#LeftName"/>
              <PlayerRightData target="#Right" startPosition="#RightStart" textGroup="#RightName"/>
            </StartOfGameDialogTweenController>
            """
        );
        _app.Run(0.3);
        Assert.Equal(DialogLifecycle.AnimatingIn, dialog.DialogState);
        if (isSkipped)
            Find("Body").Get<StartOfGameDialogTweenController>()!.SkipAnimation();
        _app.Stage.RunUntil(() => dialog.DialogState == DialogLifecycle.Active);
        _app.Run(2);
        Assert.Equal(isSkipped, Place("Left").LocalPosition.X < -60);
        dialog.Close();
        _app.Stage.RunUntil(() => dialog.DialogState == DialogLifecycle.Closed);
    }

    private SceneObject Find(string name) => _app.Stage.Stage.Find(name)!;

    private Placement Place(string name) => Find(name).Place;

    private DialogController Open(string motion, string more = "")
    {
        _views.Template(
            "Panel",
            $"""
            <Template box="false" model="PanelViewModel">
              <DialogSimple/>
              <Object name="Camera" box="false"><Camera/></Object>
              <Object name="Screen">
                <Canvas mode="Camera" camera="#Camera"/>
                <Object name="Body" at="fill"><Group alpha="0"/>{motion}{Players}{more}</Object>
              </Object>
            </Template>
            """
        );
        _app.AddRows(
            new ProtoDialog
            {
                Id = "Panel",
                TypeName = nameof(PanelViewModel),
                PrefabPath = "Panel",
            }
        );
        var dialog = _app.Get<DialogManager>().SpawnDialogWithData<PanelViewModel>()!;
        _app.Stage.RunUntil(() => dialog.DialogState == DialogLifecycle.AnimatingIn);
        return dialog;
    }

    private sealed class PanelViewModel : DialogViewModelBase;
}
