namespace Lexaloo.Goals;

/// <summary>What of collections was introduced to the player.</summary>
public sealed class CollectionsUIModel
{
    [Explained]
    public bool HasSeenCollectionCoinFTUE { get; set; }

    [Explained]
    public bool HasSeenTooltipFTUE { get; set; }

    [Explained]
    public bool HasSeenMainIntroFTUE { get; set; }

    /// <summary>0 for never.</summary>
    public long ItemUnlockableDialogDisplayedTimestamp { get; set; }
}
