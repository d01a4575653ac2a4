namespace Lexaloo.Simulation.Opponents;

/// <param name="expandingSubsets">The opponent learns more words when it finds none to play.</param>
/// <param name="dictionarySubset">The word list that it begins with.</param>
public sealed class SoloChallengeBotConfig(IGameDataBotConfig gameConfig, bool expandingSubsets, int dictionarySubset)
{
    public bool IsClientAuthoritative { get; } = gameConfig.ClientAuthoritative ?? true;
    public bool IsServerBot { get; } = gameConfig.ServerBot ?? true;
    public float WordCountWeight { get; } = gameConfig.WordCountWeight ?? 0;
    public float WordLengthWeight { get; } = gameConfig.WordLengthWeight ?? 0;
    public float WordScoreWeight { get; } = gameConfig.WordScoreWeight ?? 0;
    public long RangeMidpoint { get; } = gameConfig.RangeMidpoint ?? 0;
    public long RangeWidth { get; } = gameConfig.RangeWidth ?? 0;

    /// <summary>Replaces all other adjustments unless it is 0.</summary>
    public int DifficultyAdjustment { get; } = gameConfig.DifficultyAdjustment;

    public DifficultyAdjustments? DifficultyAdjustments { get; } = gameConfig.DifficultyAdjustments;
    public bool AllowSwap { get; } = gameConfig.AllowSwap ?? false;
    public bool ExpandingSubsets { get; } = expandingSubsets;
    public int DictionarySubset { get; } = dictionarySubset;
}
