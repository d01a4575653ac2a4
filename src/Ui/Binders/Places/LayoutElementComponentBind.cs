using Lightbox;

namespace Lexaloo.Ui;

/// <summary>One size of a layout element that a property says.</summary>
public sealed class LayoutElementComponentBind
{
    public enum ElementType
    {
        Min,
        Preferred,
        Flexible,
    }

    public enum Side
    {
        Width,
        Height,
    }

    [Set]
    public PropertyIndexPair BindProperty { get; set; }

    [Set]
    public ElementType Type { get; set; } = ElementType.Preferred;

    [Set]
    public Side Component { get; set; }

    /// <summary>The value is a share of the group's size.</summary>
    [Set]
    public bool CalculatePercentageFromGroup { get; set; }
}
