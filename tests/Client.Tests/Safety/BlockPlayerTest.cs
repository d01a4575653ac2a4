namespace Lexaloo.Tests;

public sealed class BlockPlayerTest : IDisposable
{
    private readonly TestGame _game = new(TestContent.Backend);

    [Fact]
    public void Who_is_blocked_is_gone_from_all_screens_until_he_is_unblocked()
    {
        BlockOnBoard();
        _game.TapText("OK");
        _game.Until(() => _game.Stage.HasText("Nobody to play with yet"));
        foreach (var tab in (string[])["Friends", "Games"])
        {
            _game.Tap($"{tab}HomeTab");
            _game.Settle();
            Assert.False(_game.Stage.HasText("Hoot"));
        }

        _game.Tap("Bar/Profile");
        _game.Tap("MyProfile/Settings");
        _game.Until(() => _game.Stage.Has("SettingsScreen/Panel"));
        _game.Settle();
        _game.Stage.Drag("SettingsScreen/Panel", new(0, 500));
        _game.Stage.Run(2);
        _game.TapText("Blocked players");
        // Also whoever clicks twice on everything is asked first.
        _game.DoubleTap("PageRow_02/Act", 300);
        _game.Tap("PageDangerButton_02/Act");
        _game.Until(() => !_game.Stage.HasText("Unblock"));
        foreach (var screen in (string[])["SettingsWebview", "SettingsScreen", "MyProfile"])
        {
            _game.Tap($"{screen}/Bar/Back");
            _game.Until(() => !_game.Stage.Has(screen));
        }
        _game.Until(() => _game.Stage.HasText("Hoot"));
    }

    [Fact]
    public void Who_reports_the_blocked_one_too_is_home_afterwards()
    {
        BlockOnBoard();
        _game.TapText("Report as well");
        _game.TapText("The name, or what they do");
        _game.Tap("OpponentReportAbuse/Panel/Bar/Back");
        _game.Until(() => _game.Stage.HasText("Nobody to play with yet"));
        _game.Settle();
        Assert.True(_game.Stage.CanTap("NewGame"));
    }

    [Fact]
    public void Games_with_somebody_who_is_banned_are_gone_until_he_may_play_again()
    {
        const string hisGame = "You make the first move";
        BeginGame();
        _game.Backend.Do(static call =>
            call.Data.Run($"insert into restrictions (player, status) select id, 403 from players where name = 'Hoot'")
        );
        _game.Open();
        _game.UntilHome();
        _game.CloseGreetings();
        Assert.False(_game.Stage.HasText(hisGame));
        _game.Tap("FriendsHomeTab");
        _game.Settle();
        _game.Tap("GamesHomeTab");
        _game.Until(() => _game.Stage.HasText("A game has left your list"));

        _game.Backend.Do(static call => call.Data.Run($"delete from restrictions"));
        _game.Open();
        _game.Until(() => _game.Stage.HasText(hisGame));
    }

    [Fact]
    public void Who_sits_at_the_board_when_the_other_is_banned_is_told_once()
    {
        BeginGame();
        _game.Backend.Do(static call =>
            call.Data.Run($"insert into restrictions (player, status) select id, 403 from players where name = 'Hoot'")
        );
        _game.Until(() => _game.Stage.HasText("This game is paused"));
        _game.TapText("OK");
        _game.Settle();
        _game.Tap("FriendsHomeTab");
        _game.Settle();
        _game.Tap("GamesHomeTab");
        _game.Settle();
        _game.Stage.Run(3);
        Assert.False(_game.Stage.HasText("A game has left your list"));
    }

    public void Dispose() => _game.Dispose();

    private void BeginGame()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Tap("DiscoverCard_02/Play");
        _game.Tap("CreateGameDialog/Play");
        _game.Until(() => _game.Stage.Has("Rack"));
        _game.Stage.Run(2);
    }

    private void BlockOnBoard()
    {
        BeginGame();
        _game.Tap("Header/Opponent/Avatar");
        _game.Tap("OpponentProfile/Panel/Safety");
        _game.TapText("Block");
        _game.Tap("StandardDialog/Primary");
        _game.Until(() => _game.Stage.HasText("Hoot is blocked"));
    }
}
