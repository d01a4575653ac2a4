namespace Lexaloo.Events;

public sealed class WordSearchManagerModel
{
    /// <summary>None until today's was told.</summary>
    public WordSearchBoardModel? Board { get; set; }

    /// <summary>What the next one is about, while it is still to come.</summary>
    public string NextCategory { get; set; } = "";

    /// <summary>Of all word searches, when this one came.</summary>
    public int WordSearchVersion { get; set; }

    /// <summary>How many were solved since the last prize of all.</summary>
    public int NumPuzzlesComplete { get; set; }

    /// <summary>How many bring a prize.</summary>
    public List<int> RewardThreshold { get; set; } = [];

    /// <summary>When the next one comes, in seconds of Unix time.</summary>
    public long RolloverTimestamp { get; set; }

    /// <summary>One comes each day; else one after the other, each from a time of its own on.</summary>
    public bool IsOnCurrentUserVariant { get; set; } = true;

    /// <summary>That time, in seconds of Unix time; 0 when there is nothing to wait for.</summary>
    public long LockedUntilTimestamp { get; set; }

    /// <summary>The solved one of which the back end may not have heard, as versions of 2026 have left it. Can go in February 2027.</summary>
    public string? UnsentPuzzleId { get; set; }

    /// <summary>The hint that is being used, as versions of 2026 have left it. Can go in February 2027.</summary>
    public string? HintKey { get; set; }

    /// <summary>Paid for, as versions of 2026 have left them on this device alone. Can go in February 2027.</summary>
    public int HintsLeft { get; set; }

    [Explained]
    public bool HasSeenFtueInfoDialog { get; set; }

    /// <summary>The hint at the card, which says that another one comes each day.</summary>
    [Explained]
    public bool HasSeenFtueTooltip { get; set; }

    /// <summary>There are no more for this player.</summary>
    public bool IsAllPuzzlesComplete { get; set; }
}
