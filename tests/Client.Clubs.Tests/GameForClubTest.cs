using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Clubs;
using Lexaloo.Game;

namespace Lexaloo.Tests;

public sealed class GameForClubTest : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_result_of_a_game_tells_what_it_has_won_for_the_club_and_nothing_covers_it()
    {
        var game = Begin();
        while (game.Moves.Count < 10)
            _game.PlayWord(game);
        _game
            .Backend.Do(call =>
                call.Feature<GameBook>().GiveUp(call, call.Feature<GameStore>().Find(call, game.Id!.Value)!, new(1001))
            )
            .Finish();
        _game.Until(() => _game.Stage.HasText("You won: their time ran out"));
        _game.Skip("Result");
        _game.Until(() => _game.Stage.HasText("Game won"));
        Assert.Equal(
            ("+20", "+40"),
            (_game.Stage.Text("TrophyAfterGame_01/Count"), _game.Stage.Text("TrophyAfterGame_02/Count"))
        );
        Assert.False(_game.Stage.Has("TrophyHud"));
    }

    [Fact]
    public void Passes_bring_nothing_for_the_club_and_the_result_promises_nothing()
    {
        var game = Begin();
        while (game.Moves.Count < 10)
        {
            _game.AwaitTurn(game);
            Choose("Pass");
            _game.AwaitTurn(game);
        }
        Choose("Resign");
        _game.Until(() => _game.Stage.Has("Result"));
        _game.Skip("Result");
        _game.Settle();
        Assert.False(_game.Stage.HasText("Game finished"));
        var (player, won) = (game.LocalPlayer!.HqxId, -1);
        _game.Backend.Do(call => won = Trophies.CountWon(call, player, 0, long.MaxValue)).Finish();
        Assert.Equal(0, won);
    }

    private GameModel Begin()
    {
        _game.OpenWithClub("Anteaters");
        ModelRoot.Instance!.GuildsLeaderboardUIManager.MarkGuildLeaderboardTrophyMomentFtueSeen();
        _game.Open(link: "?lx_action=create&lx_user_id=1001");
        _game.Until(static () => BoardPlay.IsIdle);
        return (GameModel)ModelRoot.Instance!.GameboardManager.GameSimulation!.Game;
    }

    private void Choose(string way)
    {
        foreach (var name in (string[])["More", way, "Primary"])
            _game.Tap(name);
    }
}
