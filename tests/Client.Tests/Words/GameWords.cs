using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Search;

namespace Lexaloo.Tests;

internal static class GameWords
{
    /// <summary>Lays a word on the board that shows, without a blank, which would ask for its letter.</summary>
    public static void LayWord(this TestGame game)
    {
        var state = ModelRoot.Instance!.GameboardManager.GameboardState!;
        PossibleMove? word = null;
        // The words may still be on their way.
        game.Until(() => (word = FindWord(state)) is not null);
        foreach (var piece in word!.TileMoves)
        {
            var tile = Array.FindIndex(state.Tiles, one => one.Value.Tile?.TileBagIndex == piece.Tile.TileBagIndex);
            state.MoveTileToBoard(tile, piece.Coord, autoZoomInGameboardPos: false);
        }
    }

    private static PossibleMove? FindWord(GameboardState state)
    {
        var moves = new GBBotMoveSelector();
        new Bot().FindPossibleMoves(state.Simulation, moves);
        return moves.Moves.FirstOrDefault(static move => move.TileMoves.All(static piece => !piece.Tile.IsBlankTile));
    }
}
