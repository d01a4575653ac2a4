namespace Lexaloo.Game;

/// <summary>What was told already, so that it is told once.</summary>
public sealed class InstallTrackerStorageModel
{
    public bool HasTrackedD7Retention { get; set; }
    public bool WasUserLoggedIn { get; set; }
    public int TrackedCoinsSpent { get; set; }
    public int TrackedRewardedAdImpressions { get; set; }
    public int TrackedInterstitialAdImpressions { get; set; }
    public float TrackedAdRevenue { get; set; }
}
