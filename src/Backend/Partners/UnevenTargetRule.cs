using Lexaloo.Simulation;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Search;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>
/// Aims at so many points on average, but like people at fewer in some turns and at more in others. The easy partners aim
/// lower against beginners, who would else never win.
/// </summary>
internal sealed class UnevenTargetRule(Partner partner, Random chance) : TargetScoreRule(1, partner.Target)
{
    private static readonly float[] Shares = [0.6f, 0.6f, 1, 1, 1, 1.8f];

    // Everybody starts as if he had made some moves like most people's.
    private const int UsualPoints = 10;
    private const int AssumedMoves = 2;

    public override void Apply(GBBotMoveSelector moveSelector, GameSimulation simulation)
    {
        // From three quarters of what the other makes, by the easiest partner, to about as much.
        var average = partner.IsEasy
            ? Math.Min(partner.Target, PointsOfOther(simulation) * (0.5f + 0.035f * partner.Target))
            : partner.Target;
        TargetScore = (int)MathF.Round(average * Shares[chance.Next(Shares.Length)]);
        base.Apply(moveSelector, simulation);
    }

    /// <returns>His average for a move, from this game alone: the same game goes the same way every time.</returns>
    private static float PointsOfOther(GameSimulation simulation)
    {
        var moves = (simulation.LastPlayedTurnIndex + 2) / 2;
        var points = simulation.GetScoreForPlayer(simulation.IndexOfPlayerForLastTurn);
        return (float)(points + AssumedMoves * UsualPoints) / (moves + AssumedMoves);
    }
}
