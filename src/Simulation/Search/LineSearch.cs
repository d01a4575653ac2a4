/*
 * Builds words along a line around its anchors and reports each with its score. SearchLine starts
 * every anchor either from the tiles right before it or, through SearchAnchor, from the rack's
 * prepared beginnings. From there PlaceLetters and ExtendRight call each other square by square
 * until no letter fits. The letters lie by position in the shared reporter and are overwritten as
 * the search backs up, while the totals travel by value in Candidate. After an interrupt each
 * level returns at once.
 */
using Lexaloo.Simulation.Words;

namespace Lexaloo.Simulation.Search;

/// <summary>Searches the lines of one direction.</summary>
internal sealed class LineSearch(
    SearchGraph graph,
    SearchBoard board,
    SearchRack rack,
    LeftParts leftParts,
    MoveReporter reporter,
    bool isDown
)
{
    private readonly int _step = isDown ? board.Down : SearchBoard.Right;
    /// <summary>
    /// Looks across the line, hence the other direction's step; no tile is used yet, so all rack
    /// letters count.
    /// </summary>
    private readonly CrossChecks _crossChecks = new(
        board,
        graph,
        rack.LettersLeft(0),
        isDown ? SearchBoard.Right : board.Down
    );

    /// <summary>Finds the line's moves by the first anchor that each covers.</summary>
    /// <param name="border">The square before the line's first.</param>
    public void SearchLine(int border, int length)
    {
        // Starting from the border gives the first anchor all the squares before it. With anchors
        // on squares 3 and 6, each has 2 squares before it, so no word from the second reaches
        // back over the first.
        var lastAnchor = border;
        var end = border + length * _step;
        for (var square = border + _step; square <= end; square += _step)
        {
            if (!board.IsAnchor(square))
                continue;
            if (reporter.AskForInterrupt())
                return;
            if (board[square - _step].IsOccupied)
                // The tiles that end here begin right behind the last anchor.
                ExtendRight(graph.Root, lastAnchor + _step, new Candidate { WordMultiplier = 1 });
            else
                SearchAnchor(square, (square - lastAnchor) / _step - 1);
            lastAnchor = square;
        }
    }

    /// <summary>Finds the moves that cover the anchor and begin on it or up to so many squares before it.</summary>
    public void SearchAnchor(int anchor, int squaresBefore)
    {
        var allowed = _crossChecks.AllowedLetters(anchor);
        var parts = leftParts.All;
        for (var i = 0; i < parts.Length && !reporter.IsInterrupted; )
        {
            ref readonly var part = ref parts[i];
            // No longer beginning can put a fitting letter on the anchor either, so the whole
            // group is skipped.
            if ((part.LaterLetters & allowed) == 0)
            {
                i = part.End;
                continue;
            }
            // Setting the last letter is enough, since the shorter beginnings came just before and
            // their letters still stand.
            if (part.Length > 0)
                reporter.SetLetter(part.Length - 1, part.Node.Letter, part.Tile);
            if ((part.NextLetters & allowed) != 0)
                PlaceLetters(part.Node, anchor, allowed, Count(part, anchor));
            // A beginning that fills all the free squares leaves no room for its longer ones.
            i = part.Length == squaresBefore ? part.End : i + 1;
        }
    }

    /// <summary>
    /// Beginnings are shared by all anchors, so their square factors are worked out here. Of three
    /// letters, the first lies three squares before the anchor.
    /// </summary>
    private Candidate Count(in LeftPart part, int anchor)
    {
        var (score, multiplier) = (0, 1);
        for (var i = 0; i < part.Length; i++)
        {
            ref readonly var square = ref board[anchor - (part.Length - i) * _step];
            score += reporter.ScoreOfLetter(i) * square.LetterFactor;
            multiplier *= square.WordFactor;
        }
        return new Candidate
        {
            Length = part.Length,
            LettersPlaced = part.Length,
            UsedTiles = part.UsedTiles,
            Score = score,
            WordMultiplier = multiplier,
        };
    }

    // Goes on with the word at the square, which may hold a tile or lie behind the last one.
    private void ExtendRight(GraphNode node, int square, in Candidate word)
    {
        ref readonly var here = ref board[square];
        if (here.IsOccupied)
        {
            node = graph.FindChild(node, here.Letter);
            // No word goes on with this tile.
            if (node == default)
                return;
            reporter.SetLetter(word.Length, here.Letter, WordTiles.OnBoard);
            // A tile on the board adds its plain score, without the square's factors.
            ExtendRight(node, square + _step, word with { Length = word.Length + 1, Score = word.Score + here.Score });
            return;
        }

        // Reached only on a square without a tile, so a word never stops short of one; a word made
        // wholly of board tiles is no move.
        if (node.IsEndOfWord && word.LettersPlaced > 0)
        {
            Report(square, word);
            if (reporter.IsInterrupted)
                return;
        }
        // Longer words are tried even after a report; the border allows no letter, which ends the
        // recursion.
        PlaceLetters(node, square, _crossChecks.AllowedLetters(square), word);
    }

    // Puts each letter on the free square that goes on with the word there.
    private void PlaceLetters(GraphNode node, int square, ulong allowed, in Candidate word)
    {
        var letters = allowed & rack.LettersLeft(word.UsedTiles);
        if (letters == 0)
            return;
        ref readonly var here = ref board[square];
        var beside = _crossChecks.ScoreOfTilesBeside(square);
        foreach (var letter in graph.ChildrenOf(node))
        {
            var bit = graph.BitOf(letter) & letters;
            if (bit != 0)
            {
                var tile = rack.TileFor(bit, word.UsedTiles);
                var score = rack.ScoreOf(tile) * here.LetterFactor;
                // With 4 points beside and a 3-point tile on a square that doubles both letter and
                // word, the cross word gets (4 + 6) * 2 = 20.
                var crossScore = allowed == CrossChecks.AnyLetter ? 0 : (beside + score) * here.WordFactor;
                reporter.SetLetter(word.Length, letter.Letter, tile);
                ExtendRight(
                    letter,
                    square + _step,
                    new Candidate
                    {
                        Length = word.Length + 1,
                        LettersPlaced = word.LettersPlaced + 1,
                        UsedTiles = word.UsedTiles | (1 << tile),
                        Score = word.Score + score,
                        WordMultiplier = word.WordMultiplier * here.WordFactor,
                        CrossScore = word.CrossScore + crossScore,
                        CrossWords = word.CrossWords + (beside > 0 ? 1 : 0),
                    }
                );
                if (reporter.IsInterrupted)
                    return;
                // Clearing found letters lets the loop stop before it has gone through all the
                // children.
                letters &= ~bit;
            }
            if (letters == 0)
                break;
        }
    }

    private void Report(int end, in Candidate word)
    {
        var bingo = word.LettersPlaced == GameSimulation.BingoTileCount ? GameSimulation.BingoScore : 0;
        // Word factors touch only the main word: 12 points doubled, with 9 from cross words, make
        // 33 before any bingo.
        var score = word.WordMultiplier * word.Score + word.CrossScore + bingo;
        // The end is the square behind the last letter, so stepping back the full length gives the
        // first.
        reporter.Report(end - word.Length * _step, isDown, word, score);
    }
}
