namespace Lexaloo.Store;

public sealed class WatchToEarnUIModel
{
    /// <summary>When the card on home was used last, in milliseconds.</summary>
    public long LastFeatureCarouselClick { get; set; }
}
