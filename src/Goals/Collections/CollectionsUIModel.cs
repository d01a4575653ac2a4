namespace Lexaloo.Goals;

/// <summary>What of collections was introduced to the player.</summary>
public sealed class CollectionsUIModel
{
    public bool HasSeenCollectionCoinFTUE { get; set; }

    public bool HasSeenTooltipFTUE { get; set; }

    public bool HasSeenMainIntroFTUE { get; set; }

    /// <summary>0 for never.</summary>
    public long ItemUnlockableDialogDisplayedTimestamp { get; set; }
}
