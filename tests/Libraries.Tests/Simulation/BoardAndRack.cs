/*
 * Turns short texts into boards and racks for the tests, and runs a word finder on them.
 */
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Search;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Tests.Simulation;

/// <summary>
/// A board and a rack, written as rows split by / (. empty, a capital a tile, a small letter a blank) and the rack's
/// letters (? a blank).
/// </summary>
internal sealed class BoardAndRack
{
    /// <summary>
    /// Board tiles are numbered from 100 in reading order and rack tiles from 0, so ids stay
    /// distinct while a rack has fewer than 100 letters.
    /// </summary>
    private const int FirstIdOnBoard = 100;

    public BoardAndRack(string board, string rack, LocLanguage language)
    {
        // The first row sets the width. A tile in a longer row would lie off the board, where
        // SetTile throws.
        var rows = board.Split('/');
        Board = new BoardState(rows[0].Length, rows.Length, language);
        Rack = RackOf(rack, language);
        var id = FirstIdOnBoard;
        for (var y = 0; y < rows.Length; y++)
        for (var x = 0; x < rows[y].Length; x++)
            if (rows[y][x] != '.')
                Board.SetTile(new TileMove(TileOf(rows[y][x], language, id++), new Coord(x, y), wordIndex: -1));
    }

    public BoardState Board { get; }
    public LetterBagState Rack { get; set; }

    public static LetterBagState RackOf(string letters, LocLanguage language)
    {
        var rack = new LetterBagState(language);
        for (var i = 0; i < letters.Length; i++)
            rack.AddTile(TileOf(letters[i], language, i));
        return rack;
    }

    /// <summary>
    /// Keeps the collector's order; KnownPosition relies on the best move being first.
    /// </summary>
    public List<PossibleMove> Find(WordFinder finder)
    {
        var moves = new AllMovesCollector();
        finder.FindAllPossibleMoves(Board, Rack, moves);
        return moves.Moves;
    }

    /// <summary>
    /// Zero points make a tile a blank: a small letter keeps its letter but scores nothing, while ?
    /// takes the language's blank letter.
    /// </summary>
    private static GameboardTile TileOf(char letter, LocLanguage language, int id)
    {
        if (letter == '?')
            return new GameboardTile(id, language.GetBlankLetter().WordIndex, 0);
        var found = language.GetLetterByText($"{letter}");
        return new GameboardTile(id, found.WordIndex, char.IsLower(letter) ? 0 : found.Points);
    }
}
