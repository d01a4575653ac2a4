namespace Lexaloo.Simulation.Opponents;

/// <summary>How strong a <see cref="BotV2"/> plays.</summary>
/// <param name="Sensitivity">How much the difference of the scores counts.</param>
/// <param name="FudgeFactor">0.5 starts at the best move, 0 at the middle one.</param>
public sealed record BotParams(
    float Sensitivity,
    float FudgeFactor,
    int ScoreDifferenceBound,
    float ScoreDifferentialMultiplierBound,
    int MaxAllowedScore
);
