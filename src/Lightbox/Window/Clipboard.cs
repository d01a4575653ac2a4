namespace Lightbox;

/// <summary>The text that was copied last, here or in another app.</summary>
public static class Clipboard
{
    public static string Text
    {
        get => Stage.Current.Clipboard.Text;
        set => Stage.Current.Clipboard.Text = value;
    }
}
