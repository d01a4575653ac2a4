namespace Lexaloo.Simulation.Search;

/// <summary>Keeps all moves and knows the highest score while the search still runs.</summary>
public sealed class GBMoveCollector(List<PossibleMove>? moves = null) : AllMovesCollector(moves)
{
    private int _maxScore;

    public override void OnMoveFound(PossibleMove move)
    {
        base.OnMoveFound(move);
        _maxScore = Math.Max(_maxScore, move.Score);
    }

    public int GetMaxScore() => _maxScore;

    /// <summary>Also right when the list was filled by another search.</summary>
    public int GetMaxScoreFromMoves() => Moves.Select(move => move.Score).DefaultIfEmpty().Max();
}
