namespace Lexaloo.Common.Customisation;

/// <summary>Where a player may have seen an item.</summary>
public enum CustomizationSection
{
    None,
    CustomTilesDisabledTooltip,
    TutorialTooltip,
    Owned,
    InProgress,
    Earnable,
    Locked,
}
