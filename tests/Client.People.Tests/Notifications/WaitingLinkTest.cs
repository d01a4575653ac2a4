using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

/// <summary>A player follows a link right after a start, before the game knows where it leads.</summary>
public sealed class WaitingLinkTest : IDisposable
{
    private const string Puzzle = "?lx_action=navigate&lx_screen=guilds_daily_puzzle";

    private readonly TestGame _game = new();

    private static NavigationRoute? Route => ModelRoot.Instance!.NavigationManager.CurrentRoute.Value?.RouteName;

    public void Dispose()
    {
        SlowLine.Steady = null;
        _game.Dispose();
    }

    [Fact]
    public void He_sees_that_it_loads_and_then_is_there()
    {
        Follow();
        _game.Until(() => _game.Stage.HasText("One moment…"));
        _game.Until(() => _game.Stage.Has("PuzzleScreen/Keys"));
    }

    [Fact]
    public void Who_follows_another_one_instead_hears_no_more_of_it()
    {
        Follow();
        _game.Until(() => _game.Stage.HasText("One moment…"));
        ModelRoot.Instance!.DeepLinkManager.HandleLink("?lx_action=navigate&lx_screen=settings");
        _game.Until(static () => Route == NavigationRoute.Settings);
        _game.Stage.Run(1);
        _game.Back();
        _game.UntilHome();
        Assert.False(_game.Stage.HasText("One moment…"));
    }

    [Fact]
    public void A_game_that_his_list_knows_opens_at_once()
    {
        _game.BeginFirstGame();
        var board = ModelRoot.Instance!.GameboardManager.ActiveGameId.Value;
        _game.Tap("Header/Back");
        _game.UntilHome();
        SlowLine.Steady = 1.5;
        ModelRoot.Instance!.DeepLinkManager.HandleLink($"?lx_action=game&lx_game_id={board}");
        _game.Stage.Run(2);
        Assert.Equal(NavigationRoute.Gameboard, Route);
    }

    private void Follow()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        SlowLine.Steady = 1.5;
        _game.Open();
        _game.Until(() => _game.Stage.CanTap("FriendsHomeTab"));
        ModelRoot.Instance!.DeepLinkManager.HandleLink(Puzzle);
    }
}
