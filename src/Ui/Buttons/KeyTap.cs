using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Typing what a button stands for taps it, if a finger could. A selected text field keeps the keys.</summary>
public sealed class KeyTap : Component
{
    /// <summary>A letter, or the name of a key such as Backspace. Without it, the text that the button shows.</summary>
    [Set]
    public string Key { get; set; } = "";

    private string Wanted => Key != "" ? Key : Object.Below<TextGraphic>().FirstOrDefault()?.Text ?? "";

    protected override void OnEnabled()
    {
        Keyboard.Typed += HearText;
        Keyboard.Pressed += HearKey;
    }

    protected override void OnDisabled()
    {
        Keyboard.Typed -= HearText;
        Keyboard.Pressed -= HearKey;
    }

    private void HearText(string text) => TapFor(text);

    private void HearKey(KeyPress press)
    {
        // What keys write comes as text.
        if (!press.Command && press.Key is < Lightbox.Key.A and not Lightbox.Key.Space)
            TapFor(press.Key.ToString());
    }

    private void TapFor(string typed)
    {
        if (string.Equals(typed, Wanted, StringComparison.InvariantCultureIgnoreCase) && !IsWriting())
            Touches.TryTap(Object);
    }

    private static bool IsWriting() => Selection.Object?.Get<TextInput>() is not null;
}
