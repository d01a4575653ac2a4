using Lightbox;

namespace Lexaloo.Ui;

public sealed class StateGradientPair
{
    [Set, BoundState]
    public string State { get; set; } = "";

    [Set]
    public UIGradient.Type Type { get; set; }

    [Set]
    public Gradient? Gradient { get; set; }
}
