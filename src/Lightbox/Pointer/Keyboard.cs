namespace Lightbox;

/// <summary>Keys and typed text. The events come early in the frame, after the pointer's.</summary>
public static class Keyboard
{
    private static KeyboardState State => Stage.Current.Keys;

    /// <summary>Went down in this frame.</summary>
    public static bool WentDown(Key key) => State.WentDown(key);

    public static bool IsDown(Key key) => State.IsDown(key);

    /// <summary>Whoever hears of a key or a text now does so because the key stays down.</summary>
    public static bool IsRepeating => State.IsRepeating;

    /// <summary>For editing: comes again while the key stays down.</summary>
    public static event Action<KeyPress>? Pressed
    {
        add => State.Pressed += value;
        remove => State.Pressed -= value;
    }

    public static event Action<string>? Typed
    {
        add => State.Typed += value;
        remove => State.Typed -= value;
    }
}
