using Lightbox;

namespace Lexaloo.Ui;

public sealed class StateSpritePair
{
    [Set, BoundState]
    public string State { get; set; } = "";

    [Set]
    public Sprite? Sprite { get; set; }
}
