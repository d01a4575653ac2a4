namespace Lexaloo.Simulation.Search;

/// <summary>Hands a computer opponent all moves, the best first, with the best and the worst score.</summary>
public sealed class GBBotMoveSelector : AllMovesCollector
{
    public GBBotMoveSelector(List<PossibleMove>? moves = null)
        : base(moves) { }

    /// <summary>Takes over a finished search, whose moves are in order.</summary>
    public GBBotMoveSelector(AllMovesCollector collector)
        : base([.. collector.Moves]) => FindScores();

    public int MaxScoreFound { get; set; }
    public int MinScoreFound { get; set; }

    public override void OnAllMovesFound()
    {
        base.OnAllMovesFound();
        FindScores();
    }

    private void FindScores()
    {
        if (Moves.Count == 0)
            return;
        MaxScoreFound = Moves[0].Score;
        MinScoreFound = Moves[^1].Score;
    }
}
