namespace Lexaloo.Game;

/// <summary>How much time players have. All games share one.</summary>
public sealed class GameFlavor
{
    /// <summary>For a move, before the game ends.</summary>
    public long ClassicGameDurationSeconds { get; set; }

    public long FastGameDurationSeconds { get; set; }

    /// <summary>What a fast game shows as left.</summary>
    public long FastModeTimeBetweenMovesInSeconds { get; set; }

    /// <summary>Since the last move, before the opponent can be nudged.</summary>
    public int NudgeCooldownTimeHours { get; set; }
}
