/*
 * Opens each dialog that belongs to the home screen and closes it again after a few frames, to see
 * that navigation comes to rest each time. All rounds run in one game, so a way that got stuck
 * would also hold up those after it.
 */
using Lexaloo.App;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

public sealed class LeftWhileOpeningTest : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void No_screen_that_is_closed_on_its_way_keeps_the_player_from_others()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        // Nobody gets to some of them without a club.
        using var expected = new RecordedLog();
        var root = ModelRoot.Instance!;
        var (navigation, dialogs) = (root.NavigationManager, root.DialogManager);
        foreach (var route in Enum.GetValues<NavigationRoute>().Where(IsDialogOfHome))
        foreach (var frames in (int[])[0, 1, 4, 20])
        {
            navigation.NavigateTo(route);
            _game.Stage.Frame(frames);
            // After 0, 4 and 20 frames the dialogs close with their animation, after 1 frame
            // without. With 0 frames the close comes before anything was drawn.
            dialogs.CloseAllEligibleDialogs(animateOut: frames % 2 == 0);
            _game.Until(() => !navigation.IsNavigating.Value);
            dialogs.ForceCloseAllDialogs();
            _game.Stage.Run(1);
        }

        bool IsDialogOfHome(NavigationRoute route) =>
            navigation.GetProtoNavigationRoute(route) is { DialogId: not null, Root: NavigationRoot.App };
    }
}
