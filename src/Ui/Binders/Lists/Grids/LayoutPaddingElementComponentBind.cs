using Lightbox;

namespace Lexaloo.Ui;

public sealed class LayoutPaddingElementComponentBind
{
    /// <summary>A whole number, or a text that is one.</summary>
    [Set, RequireField]
    public PropertyIndexPair BindProperty { get; set; }

    [Set]
    public PaddingLayoutGroup Padding { get; set; }
}
