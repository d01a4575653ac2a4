namespace Lexaloo.Solo;

/// <summary>What comes after a game.</summary>
public enum FooterButtonState
{
    PlayNowFree = 0,

    /// <summary>For tickets.</summary>
    PlayNowCost = 1,

    /// <summary>On the ladder.</summary>
    CollectReward = 2,
}
