using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Simulation.Search;

/// <summary>Finds and scores every move that a rack allows on a board.</summary>
/// <param name="filter">Asked before a move is reported; false drops it.</param>
public sealed class WordFinder(LocDictionary dictionary, GameSpec spec, Predicate<PossibleMove>? filter = null)
{
    /// <summary>
    /// Hands the visitor the moves across, row by row, then those down, column by column; in a line by the squares
    /// that touch a tile, there in the order of the word graph, a word before its extensions.
    /// </summary>
    public void FindAllPossibleMoves(BoardState boardState, LetterBagState tileRack, MoveVisitor visitor)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan(Math.Max(spec.Width, spec.Height), WordTiles.MaxLetters);
        var graph = new SearchGraph(dictionary);
        var board = new SearchBoard(spec, boardState.State, graph);
        var rack = new SearchRack(tileRack.Tiles, dictionary.GetLocLanguage());
        var reporter = new MoveReporter(graph, board, rack, filter, visitor);
        var leftParts = new LeftParts(graph, rack);
        var across = new LineSearch(graph, board, rack, leftParts, reporter, isDown: false);
        var down = new LineSearch(graph, board, rack, leftParts, reporter, isDown: true);
        if (board.HasTiles)
        {
            for (var row = 1; row <= spec.Height; row++)
                across.SearchLine(row * board.Down, spec.Width);
            for (var column = 1; column <= spec.Width; column++)
                down.SearchLine(column, spec.Height);
        }
        else
        {
            var start = board.SquareOf(spec.StartingCoord);
            across.SearchAnchor(start, spec.StartingCoord.X);
            down.SearchAnchor(start, spec.StartingCoord.Y);
        }
        visitor.OnAllMovesFound();
    }
}
