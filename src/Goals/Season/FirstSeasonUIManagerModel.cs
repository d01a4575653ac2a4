namespace Lexaloo.Goals;

/// <summary>How far a player was led through his first season on this device.</summary>
public sealed class FirstSeasonUIManagerModel
{
    /// <summary>He has read how it works.</summary>
    public bool HasSeenSeasonPassEntryFtue { get; set; }

    public bool HasSeenHighlightedRewardsVip { get; set; }
}
