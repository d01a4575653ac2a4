namespace Lightbox;

internal enum PointerAction
{
    Move,
    Press,
    Release,

    /// <summary>The host took the finger away: it is released without a click.</summary>
    Cancel,
    Wheel,
}
