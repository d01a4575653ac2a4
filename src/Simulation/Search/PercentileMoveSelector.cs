namespace Lexaloo.Simulation.Search;

/// <summary>Tells what part of all moves scores at most as much as a given score.</summary>
public sealed class PercentileMoveSelector(int score) : MoveVisitor
{
    private int _numLess;
    private int _total;

    public override void OnMoveFound(PossibleMove move)
    {
        _total++;
        if (move.Score <= score)
            _numLess++;
    }

    public override void OnAllMovesFound() { }

    /// <summary>From 0 to 1; 1 when there was no move.</summary>
    public float GetPercentile() => _total == 0 ? 1 : (float)_numLess / _total;
}
