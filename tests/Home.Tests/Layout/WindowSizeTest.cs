/*
 * Walks the home screen through several window sizes and checks the number of columns, the pane
 * for a new game and the height of the bar. An error dialog is left open across the first
 * widening, to see that the arriving pane does not cover it. After that the sizes are set in turn
 * on the same app, so each step also tests the change from the size before.
 */
using Lexaloo.Board;
using Lexaloo.Goals;
using Lexaloo.Home;
using Lexaloo.People;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Home;

public sealed class WindowSizeTest : IDisposable
{
    private readonly TestApp _app = new(
        static table =>
            table
                .AddAllBelowFeatures()
                .AddLoginScreens()
                .AddFeaturesBeside<GameboardViewModel>()
                .AddFeaturesBeside<PersonalGoalsListUIManager>()
                .AddHome()
                .AddFriends()
                .AddGamesList(),
        device: Device.Window1280 with
        {
            Width = 450,
            Height = 860,
        }
    );

    public void Dispose() => _app.Dispose();

    [Fact]
    public void The_games_stand_in_one_column_or_two_as_the_window_has_room()
    {
        _ = (_app.Get<GameUIManager>(), _app.Get<CreateGameScreenCoordinator>());
        HomeScreen.Open(_app);
        var question = _app.Get<DialogManager>().SpawnStandardErrorDialog();
        _app.Until(() => _app.Get<DialogManager>().IsShowingOverlayDialog.Value);
        Display.SetSize(1280, 800, fullScreen: false);
        _app.Run(1);
        // The dialog stays the one that the player answers.
        Assert.True(_app.Stage.Has("CreateGameScreen/Panel") && _app.Stage.CanTap("StandardDialog/Primary"));
        Assert.True(_app.Get<DialogManager>().DialogStack.IsStable.Value);
        question!.Close();
        _app.Run(1);

        (int, int, int Columns, bool HasPane, float Bar)[] sizes =
        [
            (450, 860, 1, false, 60),
            (1280, 800, 2, true, 64),
            (1024, 768, 1, true, 64),
            (820, 1180, 2, false, 64),
            (450, 860, 1, false, 60),
        ];
        // Columns depend on what the pane leaves: 1280 has room for two beside it, 1024 for one,
        // and 820 without a pane for two again.
        foreach (var (width, height, columns, hasPane, bar) in sizes)
        {
            Display.SetSize(width, height, fullScreen: false);
            _app.Until(() => _app.Stage.Has("CreateGameScreen/Panel") == hasPane);
            _app.Run(1);
            // Width and height stand on both sides so that a failure tells the size.
            Assert.Equal((width, height, columns), (width, height, _app.Stage.Has("Others") ? 2 : 1));
            Assert.Equal(bar, _app.Stage.Find("GamesPanel/Bar").Box!.Area.Height, 0.01f);
            // The columns begin right below the bar, so their top is moved down by its height.
            Assert.Equal(-bar, _app.Stage.Find("GamesPanel/Columns").Box!.OffsetMax.Y, 0.01f);
        }
    }
}
