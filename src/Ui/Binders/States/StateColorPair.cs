using Lightbox;

namespace Lexaloo.Ui;

public sealed class StateColorPair
{
    [Set, BoundState]
    public string State { get; set; } = "";

    [Set]
    public Color Color { get; set; }
}
