namespace Lexaloo.Ui;

/// <summary>A section that shows only its first items until the player wants to see all.</summary>
public interface ICollapsibleSection : IItemizedSection
{
    /// <summary>None while it shows all its items anyway.</summary>
    CollapsibleModel? CollapsibleModel { get; }

    bool ShowingAsCollapsibleSection { get; }
}
