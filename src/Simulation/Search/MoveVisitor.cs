namespace Lexaloo.Simulation.Search;

/// <summary>Is handed every move of one search as it is found, and decides what to keep.</summary>
public abstract class MoveVisitor : IDisposable
{
    public abstract void OnMoveFound(PossibleMove move);

    public abstract void OnAllMovesFound();

    /// <summary>True ends the search early.</summary>
    public virtual bool InterruptRequested() => false;

    public virtual void Dispose() { }
}
