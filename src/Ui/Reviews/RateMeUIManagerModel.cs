namespace Lexaloo.Ui;

/// <summary>What counts for the question for a review, most of it in the version of the game that is played now.</summary>
public sealed class RateMeUIManagerModel
{
    public int MoveCountThisVersion { get; set; }
    public string LastSeenAppVersion { get; set; } = "0.0";
    public string LastSeenRateMeVersion { get; set; } = "0.0";

    /// <summary>In seconds, by the server's clock.</summary>
    public long LastDialogShownTime { get; set; }

    public long DialogShownCountThisVersion { get; set; }
    public int SessionsCountThisVersion { get; set; }

    /// <summary>The good moment has come since the player was last asked.</summary>
    public bool HasAchievedSurfacingMomentCriteria { get; set; }
}
