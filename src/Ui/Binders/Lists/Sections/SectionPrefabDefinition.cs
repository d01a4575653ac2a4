using Lightbox;

namespace Lexaloo.Ui;

/// <summary>The templates that show one kind of section. A resolver on one of them may choose others.</summary>
public sealed class SectionPrefabDefinition
{
    [Set, RequireField]
    public string CellType { get; set; } = "";

    [Set]
    public ViewModelBase? HeaderPrefab { get; set; }

    [Set]
    public ViewModelBase? CellPrefab { get; set; }

    [Set]
    public Box? CellSeparatorPrefab { get; set; }

    /// <summary>Stands below a section that has more items than it shows while it is collapsed.</summary>
    [Set]
    public CollapsibleSectionButtonViewModel? CollapsibleSectionButtonPrefab { get; set; }
}
