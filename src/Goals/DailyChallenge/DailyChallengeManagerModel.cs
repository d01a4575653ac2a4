namespace Lexaloo.Goals;

public sealed class DailyChallengeManagerModel
{
    /// <summary>Which one the player is at today, from 1 on.</summary>
    public int BoardIndex { get; set; } = 1;

    [Explained]
    public bool HasSeenTooltipFtue { get; set; }

    [Explained]
    public bool HasSeenFtue { get; set; }

    /// <summary>The challenge to which the numbers here belong.</summary>
    public int Challenge { get; set; }

    /// <summary>With the words that wait.</summary>
    public int Points { get; set; }

    /// <summary>The last challenge of whose end the player was told.</summary>
    public int ToldCompletion { get; set; }

    public List<DailyChallengeWord> WaitingWords { get; set; } = [];
}
