namespace Lexaloo.Store;

public sealed class WatchToEarnUIModel
{
    /// <summary>When the card on home was used last, in milliseconds.</summary>
    public long LastFeatureCarouselClick { get; set; }

    /// <summary>Those of the last day for which the player gets something when he asks for it.</summary>
    public List<SeenScene> SeenScenes { get; } = [];
}
