namespace Lexaloo.Store;

public sealed class AdsManagerModel
{
    /// <summary>When a card was last seen at the start, in seconds; 0 for never.</summary>
    public long LastSeenPrestitialTime { get; set; }
}
