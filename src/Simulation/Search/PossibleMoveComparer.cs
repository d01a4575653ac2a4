/*
 * Compares the second score with the first, giving descending order; null counts as 0.
 */
namespace Lexaloo.Simulation.Search;

/// <summary>The highest score first.</summary>
public sealed class PossibleMoveComparer : IComparer<PossibleMove>
{
    public int Compare(PossibleMove? move1, PossibleMove? move2) => (move2?.Score ?? 0).CompareTo(move1?.Score ?? 0);
}
