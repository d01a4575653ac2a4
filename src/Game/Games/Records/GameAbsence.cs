namespace Lexaloo.Game;

/// <summary>Why the player has a game no more that still ran on this device.</summary>
public enum GameAbsence
{
    /// <summary>It has ended: weeks ago, or as an invitation that was taken back.</summary>
    Over,

    /// <summary>One of the two has blocked the other. It comes back when that ends.</summary>
    Paused,
}
