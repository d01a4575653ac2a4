namespace Lexaloo.Simulation.Opponents;

/// <summary>How the back end wants a game's opponent to play.</summary>
public interface IGameDataBotConfig
{
    bool? ClientAuthoritative { get; }
    bool? ServerBot { get; }
    long? WordCountWeight { get; }
    long? WordLengthWeight { get; }
    long? WordScoreWeight { get; }
    long? RangeMidpoint { get; }
    long? RangeWidth { get; }
    int DifficultyAdjustment { get; }
    DifficultyAdjustments? DifficultyAdjustments { get; }
    bool? AllowSwap { get; }
}
