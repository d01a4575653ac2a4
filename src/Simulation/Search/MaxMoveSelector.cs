namespace Lexaloo.Simulation.Search;

/// <summary>Keeps the first of the best moves; one that scores nothing is never kept.</summary>
public sealed class MaxMoveSelector : MoveVisitor
{
    public PossibleMove MaxMove { get; private set; } = new();

    public override void OnMoveFound(PossibleMove move)
    {
        if (move.Score > MaxMove.Score)
            MaxMove = move;
    }

    public override void OnAllMovesFound() { }
}
