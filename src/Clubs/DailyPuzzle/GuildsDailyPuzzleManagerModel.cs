namespace Lexaloo.Clubs;

public sealed class GuildsDailyPuzzleManagerModel
{
    public GuildsDailyPuzzleGameModel CurrentGame { get; set; } = new();

    public GuildsDailyPuzzleUserStreakData StreakData { get; set; } = new();

    /// <summary>The days in a row for which the last gift came. It may show only with the next puzzle.</summary>
    public int? WeeklyGiftDays { get; set; }

    /// <inheritdoc cref="WeeklyGiftDays"/>
    public int? LongTermGiftDays { get; set; }

    /// <summary>In seconds of Unix time; 0 before the first one.</summary>
    public long LastPuzzleCompletionTimestamp { get; set; }

    /// <summary>Whether that one has won something for a club.</summary>
    public bool WasClubMemberForLastPuzzleCompletion { get; set; }

    /// <summary>When the last puzzle ends whose announcement the player has seen.</summary>
    public long LastSeenPuzzle { get; set; }

    public bool HasUserEverUsedDesperateBuy { get; set; }

    /// <summary>When the last puzzle ends that the player has given up.</summary>
    public long PuzzleGivenUp { get; set; }

    /// <summary>When the last puzzle ends of which the player was reminded though his day had begun late.</summary>
    public long NotificationPuzzleEndsAt { get; set; }
}
