using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

public sealed class ForcedLogoutTest : IDisposable
{
    private readonly TestGame _game = new(TestContent.Backend);

    private static ModelRoot Root => ModelRoot.Instance!;

    [Fact]
    public void Nothing_of_what_was_under_way_shows_on_the_title_screen()
    {
        ChooseOpponent();
        _game.Until(() => _game.Stage.Has("CreateGameDialog/Play"));
        _game.Settle();
        Task? logout = null;
        _game.NextCut = address =>
        {
            if (address.EndsWith("/games", StringComparison.Ordinal))
                logout ??= Root.LoginManager.Logout();
            return Cut.None;
        };
        _game.Tap("CreateGameDialog/Play");
        _game.Until(() => logout is { IsCompleted: true });
        _game.Settle();
        Assert.False(Root.DialogManager.HasDialogs);
    }

    [Fact]
    public void What_he_was_about_to_begin_comes_to_nothing()
    {
        ChooseOpponent();
        // The new game waits until the dialog has gone.
        _game.Tap("CreateGameDialog/Cancel");
        _ = Root.GameUIManager.StartCreateGameFlow(new(1001), GameCreateType.Discover);
        var begun = 0;
        _game.NextCut = address =>
        {
            var isBeginning = address.EndsWith("/games", StringComparison.Ordinal);
            SlowLine.Steady = isBeginning ? 5 : 0;
            begun += isBeginning ? 1 : 0;
            return Cut.None;
        };
        var logout = Root.LoginManager.Logout();
        _game.Until(() => logout.IsCompleted);
        _game.Stage.Run(2);
        Assert.Equal((0, false), (begun, Root.DialogManager.HasDialogs));
    }

    [Fact]
    public void A_dialog_that_fails_to_close_keeps_nobody_out()
    {
        using var expected = new RecordedLog();
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.Has("NewGame"));
        _game.Settle();
        var dialog = Root.DialogManager.SpawnStandardErrorDialog()!;
        _game.Until(() => dialog.DialogState == DialogLifecycle.Active);
        dialog.DialogStateChanged += static (_, change) =>
        {
            if (change.NewValue == DialogLifecycle.AnimatingOut)
                throw new InvalidOperationException("Nobody thought of this.");
        };
        var logout = Root.LoginManager.Logout();
        _game.Until(() => logout.IsCompleted);
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.Has("NewGame"));
    }

    public void Dispose() => _game.Dispose();

    private void ChooseOpponent()
    {
        _game.Open();
        _game.Tap("Guest");
        // That one begins by itself.
        _game.Until(static () => Root.GamesManager.Games.Any(static game => game.IsSoloSeries));
        _game.Tap("NewGame");
        _game.Tap("CreateGameScreen/DiscoverCard_02/Play");
    }
}
