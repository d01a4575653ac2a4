namespace Lexaloo.Solo;

/// <summary>What the player was shown of the ladder.</summary>
public sealed class LegendaryLadderUIManagerModel
{
    /// <summary>The introduction, to its end.</summary>
    [Explained]
    public bool HasSeenGuidedFtue { get; set; }

    [Explained]
    public bool CompletedSinglePanelFtueFlow { get; set; }

    [Explained]
    public bool CompletedChooseAbilityFtueFlow { get; set; }

    /// <summary>The last one of which a message told.</summary>
    public int AnnouncedChallenge { get; set; }

    /// <summary>The last games in which they were shown.</summary>
    public Dictionary<OncePerGame, long> ShownInGames { get; set; } = [];
}
