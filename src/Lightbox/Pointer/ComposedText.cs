namespace Lightbox;

/// <summary>What the system makes of several keys, such as an Asian sign, before it is written.</summary>
/// <param name="Caret">Where in the text the next key goes.</param>
internal readonly record struct ComposedText(string Text, int Caret)
{
    public static readonly ComposedText None = new("", 0);
}
