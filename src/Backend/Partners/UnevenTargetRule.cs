using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Search;

namespace Lexaloo.Backend;

/// <summary>Aims at so many points on average, but like people at fewer in some turns and at more in others.</summary>
internal sealed class UnevenTargetRule(int points, Random chance) : TargetScoreRule(1, points)
{
    private static readonly float[] Shares = [0.6f, 0.6f, 1, 1, 1, 1.8f];

    private readonly int _average = points;

    protected override void Preprocess(GBBotMoveSelector moveSelector) =>
        TargetScore = (int)MathF.Round(_average * Shares[chance.Next(Shares.Length)]);
}
