using System.Text;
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

    private void HearText(string text)
    {
        if (StandsFor(text) || StandsFor(WithoutMark(text)) && !Others.Any(other => other.StandsFor(text)))
            Tap();
    }

    private void HearKey(KeyPress press)
    {
        // What keys write comes as text.
        if (!press.Command && press.Key is < Lightbox.Key.A and not Lightbox.Key.Space && StandsFor($"{press.Key}"))
            Tap();
    }

    private IEnumerable<KeyTap> Others => Object.Above<Canvas>()?.Object.Below<KeyTap>() ?? [];

    private bool StandsFor(string typed) => string.Equals(typed, Wanted, StringComparison.InvariantCultureIgnoreCase);

    /// <summary>Many keyboards have an É, which is laid as an E.</summary>
    private static string WithoutMark(string typed) =>
        typed is [var letter] && char.IsLetter(letter) ? typed.Normalize(NormalizationForm.FormD)[..1] : typed;

    // A finger that stays on the button taps it once, too.
    private void Tap()
    {
        if (!Keyboard.IsRepeating && Selection.Object?.Get<TextInput>() is null)
            Touches.TryTap(Object);
    }
}
