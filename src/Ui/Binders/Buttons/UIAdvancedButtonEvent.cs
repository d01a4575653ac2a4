using Lightbox;

namespace Lexaloo.Ui;

public sealed class UIAdvancedButtonEvent
{
    /// <summary>A flag that switches the button off.</summary>
    [Set]
    public PropertyIndexPair BindEvent { get; set; }

    /// <summary>The flag switches it on.</summary>
    [Set]
    public bool Inverse { get; set; }
}
