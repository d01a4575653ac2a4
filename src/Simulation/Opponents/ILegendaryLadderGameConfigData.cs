namespace Lexaloo.Simulation.Opponents;

/// <summary>The level of a ladder game.</summary>
public interface ILegendaryLadderGameConfigData
{
    int PlaybackBase { get; }
    float PlaybackAmsWeight { get; }
    float PlaybackScoreDeltaWeight { get; }
    int PlaybackMin { get; }
    int PlaybackMax { get; }
    int PlaybackRangeMinus { get; }
    int PlaybackRangePlus { get; }
    bool? AllowSwap { get; }
}
