/*
 * Cuts the selector's list to one move, so weights no longer matter when Bot picks. The score lead
 * becomes a fudge factor, and that a starting index in the list, which must be sorted best first.
 * If no move from there on is within the score cap, the list stays as it was.
 */
using Lexaloo.Simulation.Search;

namespace Lexaloo.Simulation.Opponents;

/// <summary>Leaves one move: the further the opponent leads, the weaker.</summary>
public sealed class BotV2Rule(BotParams botParams) : IBotRule
{
    private const int MinMoveCount = 5;
    private const float LowerBoundFudgeFactor = -0.35f;
    private const float MedianMultiplier = 0.5f;
    private const float DefaultDifferentialMultiplier = 1;

    public void Apply(GBBotMoveSelector moveSelector, GameSimulation simulation)
    {
        var moves = moveSelector.Moves;
        var mover = simulation.UserWhoseTurnItIs;
        var lead = simulation.GetScoreForPlayer(mover) - simulation.GetScoreForPlayer(mover == 0 ? 1 : 0);
        var bound = botParams.ScoreDifferenceBound;
        // The minus sign makes a lead lower the factor. A bound of 0 must skip the division, since
        // infinity times the clamped lead of 0 is NaN.
        var multiplier =
            bound == 0 ? DefaultDifferentialMultiplier : -(botParams.ScoreDifferentialMultiplierBound / bound);
        var fudgeFactor = multiplier * Math.Clamp(lead, -bound, bound) * botParams.Sensitivity + botParams.FudgeFactor;
        if (SelectMoveByFudgeFactor(moves, Math.Max(fudgeFactor, LowerBoundFudgeFactor)) is { } move)
        {
            moves.Clear();
            moves.Add(move);
        }
    }

    /// <param name="moves">The best first.</param>
    private PossibleMove? SelectMoveByFudgeFactor(List<PossibleMove> moves, float fudgeFactor)
    {
        if (moves.Count < MinMoveCount)
            return moves.FirstOrDefault();
        // With 21 moves, a factor of 0.5 starts at index 0 and a factor of 0 at index 10; larger
        // factors clamp to 0.
        var start = Math.Clamp((int)((MedianMultiplier - fudgeFactor) * (moves.Count - 1)), 0, moves.Count - 1);
        return moves.Skip(start).FirstOrDefault(move => move.Score <= botParams.MaxAllowedScore);
    }
}
