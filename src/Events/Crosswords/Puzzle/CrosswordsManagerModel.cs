namespace Lexaloo.Events;

public sealed class CrosswordsManagerModel
{
    public CrosswordsGameModel? CurrentGame { get; set; }

    public List<FilledCell> FilledCells { get; set; } = [];

    /// <summary>On this crossword, in seconds.</summary>
    public long TimeSpent { get; set; }

    public bool HasPurchasedSeeWrongPowerup { get; set; }

    public bool IsSeeWrongPowerupEnabled { get; set; }

    public bool HasSeenSeeWrongPowerupTooltip { get; set; }

    [Explained]
    public bool HasSeenRevealLettersPowerupTooltipFtue { get; set; }

    [Explained]
    public bool HasSeenRevealWordPowerupTooltipFtue { get; set; }

    public bool HasSeenPreviewDialog { get; set; }

    /// <summary>How many the player has solved.</summary>
    public int Progress { get; set; }

    public long LastPuzzleStatusFetchTimeStampInSeconds { get; set; }

    /// <summary>For testers: whether a day passes every few minutes.</summary>
    public bool DebugRolloverModeEnabled { get; set; }

    public int DebugRolloverModeIntervalMinutes { get; set; }

    public int DebugRolloverModeStartingYear { get; set; }

    public int DebugRolloverModeStartingMonth { get; set; }

    public int DebugRolloverModeStartingDay { get; set; }

    /// <summary>When the mode was switched on, by the device's clock.</summary>
    public long DebugRolloverModeStartingClientTimestampMs { get; set; }

    /// <summary>The solved one of which the back end may not have heard, as versions of 2026 have left it. Can go in February 2027.</summary>
    public SolvedCrossword? Unsent { get; set; }

    /// <summary>Help that may be paid for already, as versions of 2026 have left it. Can go in February 2027.</summary>
    public PendingCrosswordHelp? PendingHelp { get; set; }

    /// <summary>Paid for, as versions of 2026 have left it on this device alone. Can go in February 2027.</summary>
    public List<string> HelpLeft { get; } = [];
}
