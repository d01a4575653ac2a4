namespace Lexaloo.Goals;

/// <summary>What of a season has come to the player on this device.</summary>
public sealed class SeasonNewsUIManagerModel
{
    public long LastAfterTurnBannerTimestamp { get; set; }

    /// <summary>When the season was greeted, or its gold pass offered again.</summary>
    public long SeasonStartDialogLastSeenTimestamp { get; set; }

    /// <summary>In all seasons.</summary>
    public int TimesSeenSeasonStartDialog { get; set; }

    public int TimesSeenEndingSoonDialog { get; set; }

    /// <summary>The season in which he saw them.</summary>
    public int EndingSoonSeasonId { get; set; }
}
