namespace Lightbox;

/// <summary>The keys that the app reacts to; what they write comes as text.</summary>
public enum Key
{
    /// <summary>The back key of a phone; Escape on a desktop.</summary>
    Back,
    Enter,
    Tab,
    Space,
    Backspace,
    Delete,
    Left,
    Right,
    Up,
    Down,
    Home,
    End,
    PageUp,
    PageDown,
    Shift,
    A,
    C,
    V,
    X,
    Y,
    Z,
}
