using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

public sealed class ResultBesideGameTest : IDisposable
{
    private readonly TestGame _game = new();

    private static ModelRoot Root => ModelRoot.Instance!;

    private static GamesManager Games => Root.GamesManager;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Whoever_looks_at_a_result_while_he_plays_another_game_goes_on_with_that()
    {
        _game.BeginFirstGame();
        using var ben = new Friend(_game, "Ben");
        var ended = BeginWith(ben);
        ben.Resign(ended, 4);
        _game.TapText("See");
        _game.TapText("OK");
        _game.Settle();
        Assert.True(Root.NavigationManager.IsOnGameboardRoute && !Root.DialogManager.HasDialogs);
    }

    /// <param name="hasAsked">The other one has begun the next game.</param>
    /// <param name="fromList">The player takes that as any other invitation.</param>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void At_the_board_of_a_rematch_nobody_reads_that_his_game_is_over(bool hasAsked, bool fromList)
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        using var ben = new Friend(_game, "Ben");
        var ended = BeginWith(ben);
        _game.Settle();
        _game.Stage.Desktop.Leave();
        ben.Resign(ended, 4);
        // The list says the same.
        _game.Until(() => _game.Stage.Has("Banner/Content/Texts/Message"));
        _game.Stage.Run(10);
        var next = hasAsked ? _game.BeginGameOf(ben.Id, 1) : 0;
        _game.Until(() => !hasAsked || Games.GetGame(next)?.Opponent is not null);
        _game.Stage.Desktop.Return();
        if (fromList)
        {
            Root.GameUIManager.EnterGame(Games.GetGame(next)!, "games_list");
            _game.Tap("StartOfGame/Accept");
        }
        else
            _ = Root.GameUIManager.StartRematchFlow(Games.GetGame(ended)!, GameCreateType.Rematch);
        _game.Until(() => Root.NavigationManager.IsOnGameboardRoute);
        var told = _game.Stage.CountBanners("You won: Ben resigned");
        _game.Stage.Run(15);
        Assert.Equal(0, told());
    }

    private long BeginWith(Friend friend)
    {
        var game = _game.BeginGameOf(friend.Id, turns: 4);
        _game.Until(() => Games.GetGame(game)?.Opponent is not null);
        return game;
    }
}
