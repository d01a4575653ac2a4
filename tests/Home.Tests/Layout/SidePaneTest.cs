/*
 * Checks that the screen for choosing an opponent is a dialog on an upright tablet and stands
 * beside the games when the tablet lies. Both tests ask for GameUIManager and then let
 * HomeScreen.Open start the app. Turn resizes the display and gives the app a second to settle,
 * and Pane looks the dialog up in the stack of the DialogManager.
 */
using Lexaloo.Board;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Home;
using Lexaloo.People;
using Lexaloo.Simulation;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Home;

public sealed class SidePaneTest : IDisposable
{
    private readonly TestApp _app = new(
        static table =>
            table
                .AddAllBelowFeatures()
                .AddFeaturesBeside<UserViewModel>()
                .AddFeaturesBeside<GameboardViewModel>()
                .AddFeaturesBeside<PersonalGoalsListUIManager>()
                .AddHome()
                .AddGamesList(),
        device: Device.Tablet768
    );

    public void Dispose() => _app.Dispose();

    [Fact]
    public void A_tablet_that_lies_has_the_choice_of_an_opponent_beside_the_games()
    {
        _ = _app.Get<GameUIManager>();
        _ = _app.Get<SettingsManager>();
        HomeScreen.Open(_app);
        _app.Run(1);
        Assert.Equal((true, false), (_app.Stage.Has("NewGame"), IsOpen));
        _app.Stage.Tap("NewGame");
        _app.Run(1);
        Assert.True(IsOpen);

        Turn(1024, 768);
        var pane = Pane;
        Assert.True(pane!.IsEmbedded);
        Assert.False(_app.Get<DialogManager>().IsShowingOverlayDialog.Value);
        Assert.True(_app.Stage.Has("GamesPanel"));
        Assert.False(_app.Stage.Has("NewGame"));
        // The back key must not close the embedded pane, and a further change of size keeps the
        // same dialog instead of spawning another.
        _app.Stage.Press(Key.Back);
        Turn(1100, 768);
        Assert.Same(pane, Pane);
        Assert.Equal(SidePane.Width, _app.Stage.Find("CreateGameScreen/Panel").Box!.Area.Width);

        // The board needs the room.
        var game = _app.Wait(
            _app.Get<GamesManager>().CreateStandardGame(new HqxId(1002), GameCreateType.Discover, GameType.Classic)
        )!;
        var entering = _app.Get<GameUIManager>().EnterGame(game, "test", showChat: false);
        _app.Run(1);
        _app.Until(() => entering.IsCompleted);
        Assert.False(IsOpen);
        // Turning the tablet upright while the board is open must not bring the dialog back
        // either.
        Turn(768, 1024);
        Assert.False(IsOpen);
    }

    [Fact]
    public void It_comes_though_the_way_home_closes_all_other_dialogs()
    {
        _ = _app.Get<GameUIManager>();
        HomeScreen.Open(_app);
        _app.Run(1);
        Display.SetSize(1024, 768, fullScreen: false);
        // Dialogs are told to close in each of the first three frames after the resize, while the
        // pane is due to come in, and it has to be there afterwards all the same.
        for (var frames = 0; frames < 3; frames++)
        {
            _app.Get<DialogManager>().CloseAllEligibleDialogs(animateOut: true);
            _app.Stage.Frame();
        }
        _app.Run(1);
        Assert.True(IsOpen);
    }

    private DialogBase? Pane => _app.Get<DialogManager>().DialogStack.GetDialog<CreateGameScreenViewModel>()?.Dialog;

    private bool IsOpen => Pane is not null;

    private void Turn(int width, int height)
    {
        Display.SetSize(width, height, fullScreen: false);
        _app.Run(1);
    }
}
