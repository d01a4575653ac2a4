namespace Lexaloo.Simulation.Opponents;

/// <param name="AvgPlayerMoveScore">The average score of the player's moves.</param>
public sealed record CoopBotConfig(float AvgPlayerMoveScore)
{
    public int DictSubset { get; init; }

    /// <summary>How far the target lies above the player's average.</summary>
    public int ScoreRange { get; init; } = 20;

    public float TargetScoreRuleWeight { get; init; } = -0.2f;
    public float WordLengthRuleWeight { get; init; } = 0.3f;
    public float WordCountRuleWeight { get; init; } = -0.5f;
}
