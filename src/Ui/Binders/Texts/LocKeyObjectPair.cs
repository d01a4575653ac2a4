using Lightbox;

namespace Lexaloo.Ui;

public sealed class LocKeyObjectPair
{
    [Set, BoundState]
    public string State { get; set; } = "";

    [Set]
    public string LocKeyString { get; set; } = "";
}
