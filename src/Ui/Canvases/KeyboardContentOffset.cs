namespace Lexaloo.Ui;

/// <summary>Moves content up by the whole height of an on-screen keyboard that lies over the field.</summary>
public sealed class KeyboardContentOffset : KeyboardContentScroller
{
    protected override float Rise(float overlap, float keyboardHeight) => keyboardHeight;
}
