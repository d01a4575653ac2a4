using Lexaloo.Simulation.Words;

namespace Lexaloo.Simulation.Search;

/// <summary>
/// What the tiles beside a line demand of its squares: the letters that form a word with them, and the points that
/// such a word gets from them.
/// </summary>
internal sealed class CrossChecks
{
    /// <summary>No tile touches the square from the side.</summary>
    public const ulong AnyLetter = ulong.MaxValue;

    private readonly SearchBoard _board;
    private readonly SearchGraph _graph;
    private readonly ulong _rackLetters;
    private readonly int _step;
    private readonly ulong[] _allowed;
    private readonly int[] _scores;

    /// <param name="step">From a square to the one beside it, across the line.</param>
    public CrossChecks(SearchBoard board, SearchGraph graph, ulong rackLetters, int step)
    {
        (_board, _graph, _rackLetters, _step) = (board, graph, rackLetters, step);
        _allowed = new ulong[board.SquareCount];
        _scores = new int[board.SquareCount];
        for (var row = 1; row <= board.Height; row++)
        for (var column = 1; column <= board.Width; column++)
            if (row * board.Down + column is var square && !board[square].IsOccupied)
                Check(square);
    }

    /// <summary>One bit for each letter by its ordinal; the border allows none.</summary>
    public ulong AllowedLetters(int square) => _allowed[square];

    public int ScoreOfTilesBeside(int square) => _scores[square];

    private void Check(int square)
    {
        var start = square;
        while (_board[start - _step].IsOccupied)
            start -= _step;
        if (start == square && !_board[square + _step].IsOccupied)
        {
            _allowed[square] = AnyLetter;
            return;
        }

        foreach (var letter in _graph.ChildrenOf(Follow(_graph.Root, start)))
        {
            var bit = _graph.BitOf(letter) & _rackLetters;
            if (bit != 0 && Follow(letter, square + _step).IsEndOfWord)
                _allowed[square] |= bit;
        }
        if (_allowed[square] != 0)
            _scores[square] = ScoreOfTilesFrom(start) + ScoreOfTilesFrom(square + _step);
    }

    // The node that the tiles from the square on lead to.
    private GraphNode Follow(GraphNode node, int square)
    {
        for (; _board[square].IsOccupied; square += _step)
            node = _graph.FindChild(node, _board[square].Letter);
        return node;
    }

    private int ScoreOfTilesFrom(int square)
    {
        var score = 0;
        for (; _board[square].IsOccupied; square += _step)
            score += _board[square].Score;
        return score;
    }
}
