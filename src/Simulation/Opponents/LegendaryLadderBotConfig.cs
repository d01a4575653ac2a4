namespace Lexaloo.Simulation.Opponents;

/// <param name="expandingSubsets">The opponent learns more words when it finds none to play.</param>
/// <param name="dictionarySubset">The word list that it begins with.</param>
public sealed class LegendaryLadderBotConfig(
    ILegendaryLadderGameConfigData gameConfig,
    bool expandingSubsets,
    int dictionarySubset
)
{
    public int PlaybackBase { get; } = gameConfig.PlaybackBase;

    /// <summary>How much the player's average move score counts.</summary>
    public float PlaybackAmsWeight { get; } = gameConfig.PlaybackAmsWeight;

    /// <summary>How much the player's lead counts.</summary>
    public float PlaybackScoreDeltaWeight { get; } = gameConfig.PlaybackScoreDeltaWeight;

    public int PlaybackMin { get; } = gameConfig.PlaybackMin;
    public int PlaybackMax { get; } = gameConfig.PlaybackMax;
    public int PlaybackRangeMinus { get; } = gameConfig.PlaybackRangeMinus;
    public int PlaybackRangePlus { get; } = gameConfig.PlaybackRangePlus;
    public bool AllowSwap { get; } = gameConfig.AllowSwap ?? false;
    public bool ExpandingSubsets { get; } = expandingSubsets;
    public int DictionarySubset { get; } = dictionarySubset;
}
