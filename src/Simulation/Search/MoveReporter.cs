namespace Lexaloo.Simulation.Search;

/// <summary>Holds the main word under construction and hands the visitor each move that it makes.</summary>
internal sealed class MoveReporter(
    SearchGraph graph,
    SearchBoard board,
    SearchRack rack,
    Predicate<PossibleMove>? filter,
    MoveVisitor visitor
)
{
    private readonly byte[] _letters = new byte[WordTiles.MaxLetters];
    private readonly byte[] _tiles = new byte[WordTiles.MaxLetters];

    /// <summary>The visitor wants no more moves.</summary>
    public bool IsInterrupted { get; private set; }

    public bool AskForInterrupt() => IsInterrupted |= visitor.InterruptRequested();

    /// <param name="tile">The rack's tile, or <see cref="WordTiles.OnBoard"/>.</param>
    public void SetLetter(int position, byte graphLetter, int tile)
    {
        _letters[position] = graphLetter;
        _tiles[position] = (byte)tile;
    }

    public int ScoreOfLetter(int position) => rack.ScoreOf(_tiles[position]);

    public void Report(int start, bool isDown, in Candidate word, int score)
    {
        var letters = new byte[word.Length];
        for (var i = 0; i < letters.Length; i++)
            letters[i] = graph.ToLetter(_letters[i]);
        var tiles = WordTiles.Of(_tiles.AsSpan(0, word.Length));
        Report(start, isDown, word, score, letters, tiles);
        if (!rack.HasBlanks)
            return;

        // A blank can trade places with an equal letter before it; the score stays that of the first arrangement.
        for (var blank = word.Length - 1; blank > 0; blank--)
        {
            if (_tiles[blank] == WordTiles.OnBoard || ScoreOfLetter(blank) != 0)
                continue;
            for (var equal = blank - 1; equal >= 0; equal--)
                if (_letters[equal] == _letters[blank] && _tiles[equal] != WordTiles.OnBoard)
                    Report(start, isDown, word, score, letters, tiles.Exchange(blank, equal));
        }
    }

    private void Report(int start, bool isDown, in Candidate word, int score, byte[] letters, WordTiles tiles)
    {
        var move = new PossibleMove(rack, tiles)
        {
            Word = letters,
            Score = score,
            PaddedRow = start / board.Down,
            PaddedCol = start % board.Down,
            Down = isDown,
            NumWordsFormed = word.CrossWords + 1,
        };
        if (filter != null && !filter(move))
            return;
        visitor.OnMoveFound(move);
        AskForInterrupt();
    }
}
