/*
 * Works out all legal moves by trial, as a yardstick for the results of WordFinder. Find hands
 * each combination of direction, square and word to Try, which returns null for an illegal move
 * and otherwise a text with the score. Describe writes a move of the real search in the same form,
 * so the two results can be compared as lists of strings. The board is only read and the rack is
 * copied for each try, so the tries do not affect one another.
 */
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Search;
using Lexaloo.Simulation.Words;
using static Lexaloo.Simulation.Board.BoardBonusTileType;

namespace Lexaloo.Tests.Simulation.Search;

/// <summary>Finds moves in the slowest and plainest way: it tries every word on every square in both directions.</summary>
internal sealed class EveryPlacement(GameSpec spec, BoardAndRack position, IReadOnlySet<string> words)
{
    private readonly LocLanguage _language = position.Board.LocLanguage;

    /// <summary>The moves as <see cref="Describe"/> puts them.</summary>
    public IEnumerable<string> Find() =>
        from down in (bool[])[false, true]
        from start in Enumerable.Range(0, spec.Width * spec.Height)
        from word in words
        let move = Try(word, GameboardUtils.CoordFromIndex(start, spec.Width), down)
        where move != null
        select move;

    /// <summary>
    /// Padded coordinates start at 1, so 1 is taken off: PaddedCol 8 is column 7.
    /// </summary>
    public static string Describe(PossibleMove move) =>
        Text(
            move.LocalizedWord,
            new Coord(move.PaddedCol - 1, move.PaddedRow - 1),
            move.Down,
            move.Score,
            move.NumWordsFormed
        );

    private static string Text(string word, Coord start, bool down, int score, int words) =>
        $"{word} {(down ? "down" : "across")} from {start}: {score} points, {words} words";

    private string? Try(string word, Coord start, bool down)
    {
        var step = down ? Coord.Down : Coord.Right;
        var squares = word.Select((_, i) => new Coord(start.X + i * step.X, start.Y + i * step.Y)).ToList();
        // The start is on the board and the word runs only right or down, so checking the last
        // square is enough.
        if (!GameboardUtils.IsValidCoord(squares[^1], spec.Width, spec.Height))
            return null;
        // A tile directly before or after would make the word part of a longer one. At the edge
        // this asks about squares off the board, such as (-1, 0).
        if (position.Board.IsOccupied(start - step) || position.Board.IsOccupied(squares[^1] + step))
            return null;

        // Tiles are taken out as the word is laid, so each try needs a rack of its own.
        var rack = position.Rack.Clone();
        var (placed, sum, factor, crossPoints, crossWords, touches) = (0, 0, 1, 0, 0, false);
        for (var i = 0; i < word.Length; i++)
        {
            var letter = _language.GetLetterByText(word[i])!.WordIndex;
            var tile = position.Board.GetTile(squares[i]);
            if (tile.IsOccupied)
            {
                if (tile.LetterIndex != letter)
                    return null;
                // A tile already on the board counts its plain score; the square under it no
                // longer has an effect.
                sum += tile.Score;
                touches = true;
                continue;
            }
            if (rack.RemoveTileByLetterIndex(letter) is not { } fromRack)
                return null;
            placed++;
            var (letterFactor, wordFactor) = FactorsOf(squares[i]);
            sum += fromRack.Score * letterFactor;
            factor *= wordFactor;
            // On an empty board no tile can be touched, so the first move has to cover the
            // starting square.
            touches |= squares[i] == spec.StartingCoord;

            var (crossWord, besides) = CrossWord(squares[i], word[i], down ? Coord.Right : Coord.Down);
            // The letter has no neighbours in the other direction, so there is no second word to
            // check or to score.
            if (crossWord.Length == 1)
                continue;
            if (!words.Contains(crossWord))
                return null;
            touches = true;
            // The square counts in the crossing word as well. A tile worth 4 on a double letter
            // square next to a tile worth 1 gives 1 + 2 * 4 = 9.
            crossPoints += (besides + fromRack.Score * letterFactor) * wordFactor;
            // If the neighbours are worth 0, as blanks are, the crossing word is scored but not
            // counted, which is how NumWordsFormed has to come out too.
            crossWords += besides > 0 ? 1 : 0;
        }
        // Without a placed tile the word was already there; without contact it would lie apart
        // from the others.
        if (placed == 0 || !touches)
            return null;
        // The word factor applies to the main word only. Crossing words carry their own, and the
        // 35 points are added unmultiplied.
        return Text(word, start, down, sum * factor + crossPoints + (placed == 7 ? 35 : 0), crossWords + 1);
    }

    /// <summary>
    /// Reads outwards from the new letter, putting earlier letters in front and later ones behind.
    /// The points leave out the new tile, because the caller still has to apply the square's
    /// factors to it.
    /// </summary>
    private (string Word, int PointsOfTiles) CrossWord(Coord square, char letter, Coord step)
    {
        var (word, points) = ($"{letter}", 0);
        for (var before = square - step; position.Board.IsOccupied(before); before -= step)
            Add(before, text => text + word);
        for (var after = square + step; position.Board.IsOccupied(after); after += step)
            Add(after, text => word + text);
        return (word, points);

        void Add(Coord coord, Func<string, string> join)
        {
            var tile = position.Board.GetTile(coord);
            word = join(_language.GetLetterByIndex(tile.LetterIndex)!.Text);
            points += tile.Score;
        }
    }

    /// <summary>
    /// A mystery square counts as a double word. Types not listed count as plain, so this suits
    /// only boards without squares of higher factors.
    /// </summary>
    private (int Letter, int Word) FactorsOf(Coord square) =>
        spec.GetBonusTileTypeAtCoord(square) switch
        {
            BoardBonusDL => (2, 1),
            BoardBonusTL => (3, 1),
            BoardBonusDW or BoardBonusMysteryTile => (1, 2),
            BoardBonusTW => (1, 3),
            _ => (1, 1),
        };
}
