using Lightbox;

namespace Lexaloo.Ui;

/// <summary>A part of a button that changes its colour with the press.</summary>
public sealed class GraphicTarget
{
    [Set]
    public Picture? Image { get; set; }

    [Set]
    public Label? Text { get; set; }

    [Set]
    public GraphicButtonColorSource ColorSource { get; set; }

    public Color OriginalColor { get; set; }
    public Color CachedNormalColor { get; private set; }
    public Color CachedPressedColor { get; private set; }

    public Color Color
    {
        get => Image.OrNull()?.Color ?? Text.OrNull()?.Color ?? default;
        set
        {
            Text.OrNull()?.Color = value;
            Image.OrNull()?.Color = value;
        }
    }

    internal IEnumerable<Graphic> Graphics => new Graphic?[] { Text.OrNull(), Image.OrNull() }.OfType<Graphic>();

    internal void SetNormalColor(Color color)
    {
        Color = CachedNormalColor = color;
        CachedPressedColor = ColorUtils.GetButtonPressedColor(color);
    }
}
