/*
 * Lets a seeded random player touch the board in rounds, with the opponent's answers and new
 * window sizes in between, and checks after each round that no tile is lost. UnrulyPlayer does the
 * touching, PlayedBoard runs the game and deals the tiles.
 */
using Lexaloo.Board;
using Lightbox;

namespace Lexaloo.Tests.Board;

public sealed class UnrulyPlayerTest
{
    private const int Touches = 30;

    [Theory]
    [InlineData(5)]
    [InlineData(7)]
    public void Whatever_is_touched_in_whatever_order_no_tile_is_lost(int seed)
    {
        // The player and the loop draw from this one source, so one more or one fewer draw changes
        // all that follows for a seed.
        var random = new Random(seed);
        // Whoever taps on while the opponent is to move is offered what else there is.
        using var board = new PlayedBoard(features: static table => table.Add(static _ => new Offers()));
        var player = new UnrulyPlayer(board.Stage, random);
        for (var round = 0; round < 30 && !board.Game.IsGameOver; round++)
        {
            TileViewModel[] tiles = [.. board.Screen.Object.Below<TileViewModel>()];
            var answerAt = random.Next(Touches);
            for (var touch = 0; touch < Touches; touch++)
            {
                player.Touch([.. tiles.Select(static tile => tile.Object)]);
                if (touch == answerAt && board.Game is { IsLocalPlayersTurn: false, IsGameOver: false })
                    board.Answer();
            }
            Display.SetSize(random.Next(250, 900), random.Next(400, 900), fullScreen: false);
            // The order counts: fingers lift, animations end, staged tiles return, and then the
            // rack is compared.
            player.LetGo();
            board.UntilIdle();
            board.TidyUp();
            // Both sides are sorted, as touches may rearrange the rack.
            Assert.Equal(board.Dealt.Order(), board.Rack.Order());
            Assert.All(tiles.Where(static tile => !tile.NotInPlay), static tile =>
                Assert.Equal("RackTiles", tile.Object.Parent!.Name)
            );
            if (board.Game is { IsLocalPlayersTurn: true, IsGameOver: false })
                board.PlayBestMove();
        }
        // Guards against passing without much of a game.
        Assert.True(board.Game.Moves.Count > 20, $"Only {board.Game.Moves.Count} moves were made.");
    }

    private sealed class Offers : IAfterTurnUIManager
    {
        public IReadOnlyList<AfterTurnCellModel> Cells => [];

        public Task<bool> ShowGameboardDialog() => Task.FromResult(true);

        public Task<bool> ShowDialog(Action whenDone) => Task.FromResult(true);
    }
}
