namespace Lexaloo.Simulation.Search;

/// <summary>Keeps all moves, the best first once the search is over.</summary>
/// <param name="moves">The list to fill; a new one when none is given.</param>
public class AllMovesCollector(List<PossibleMove>? moves = null) : MoveVisitor
{
    public List<PossibleMove> Moves { get; } = moves ?? [];

    public override void OnMoveFound(PossibleMove move) => Moves.Add(move);

    public override void OnAllMovesFound() => Moves.Sort(new PossibleMoveComparer());
}
