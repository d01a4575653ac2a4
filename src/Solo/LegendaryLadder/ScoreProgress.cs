namespace Lexaloo.Solo;

/// <summary>How a game on the ladder stands.</summary>
public enum ScoreProgress
{
    Invalid = 0,
    Losing = 1,
    TargetScore = 2,

    /// <summary>The player is ahead of the opponent too.</summary>
    TargetScoreAndBotScore = 3,
}
