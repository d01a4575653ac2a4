using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Search;

namespace Lexaloo.Tests;

/// <summary>A guest plays a super-score game against a partner, in a week in which there are such games.</summary>
public sealed class SuperScoreGameTest : IDisposable
{
    private readonly TestGame _game = new(time: new DateTimeOffset(2026, 3, 10, 12, 0, 0, TimeSpan.Zero));

    private static ModelRoot Root => ModelRoot.Instance!;

    private static GameboardState Board => Root.GameboardManager.GameboardState!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_guest_plays_to_the_end_and_both_sides_count_the_same()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Tap("EventsHomeTab");
        _game.TapText("Super score");
        _game.Tap("SuperScoreHub/Play");
        _game.Until(() => Root.GameboardManager.IsAttachedTo(GameType.VadevIdeve));
        var game = (GameModel)Board.Simulation.Game;
        var surprises = 0;
        while (!game.IsGameOver)
        {
            _game.Until(() => game.IsGameOver || IsIdle && Board.Simulation.IsLocalPlayersTurn || Hurry());
            if (game.IsGameOver)
                break;
            var index = game.Moves.Count;
            LayWord();
            _game.Tap("Tools/Play");
            _game.Until(() => game.Moves.ElementAtOrDefault(index) is { Id: > 0 });
            surprises += game.Moves[index]!.Data?.VadevIdeveData?.MysteryRollData?.Count ?? 0;
        }
        Assert.False(game.IsOutOfSync);
        Assert.True(surprises > 0);
        _game.Until(() => _game.Stage.HasText("You won!"));
        var scores = new List<int>();
        _game.Backend.Do(call =>
        {
            var stored = call.Feature<GameStore>().Find(call, game.Id!.Value)!;
            var simulation = Referee.Of(TestContent.Backend, stored, game.LocalPlayer!.HqxId).Simulation;
            scores = [simulation.LocalPlayerScore, simulation.OpponentScore];
        });
        Assert.Equal(scores, [Board.Simulation.LocalPlayerScore, Board.Simulation.OpponentScore]);
        _game.Until(() => Root.VadevIdeveManager.VadevIdeveChallengeModel?.Progress?[0].Progress == 1);
    }

    private static bool IsIdle => GameboardViewModel.LastActiveGameboard?.CurrentState == GameboardUIState.Idle;

    /// <summary>Partners take their time.</summary>
    private bool Hurry()
    {
        _game.Backend.Do(call => call.Feature<Schedule>().Hasten(call, "partners.move"));
        return false;
    }

    private static void LayWord()
    {
        var moves = new GBBotMoveSelector();
        new Bot().FindPossibleMoves(Board.Simulation, moves);
        // A blank would ask for its letter.
        var word = moves
            .Moves.Where(move => move.TileMoves.All(piece => !piece.Tile.IsBlankTile))
            .MaxBy(move => move.Weight)!;
        foreach (var piece in word.TileMoves)
        {
            var tile = Array.FindIndex(Board.Tiles, one => one.Value.Tile?.TileBagIndex == piece.Tile.TileBagIndex);
            Board.MoveTileToBoard(tile, piece.Coord, autoZoomInGameboardPos: false);
        }
    }
}
