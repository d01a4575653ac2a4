using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Shows around a text field that it gets what is typed.</summary>
public sealed class FieldOutline : Component
{
    private Color _resting;

    [Set, RequireField]
    public Graphic? Outline { get; set; }

    [Set]
    public Color WritingColor { get; set; } = new(0x1E, 0x70, 0xC3);

    protected override void OnEnabled()
    {
        if (Object.Get<TextInput>() is not { } field)
            return;
        _resting = Outline!.Color;
        field.Began.Raised += Light;
        field.Ended.Raised += Rest;
    }

    protected override void OnDisabled()
    {
        if (Object.Get<TextInput>() is not { } field)
            return;
        field.Began.Raised -= Light;
        field.Ended.Raised -= Rest;
        Rest("");
    }

    private void Light(string text) => Outline!.Color = WritingColor;

    private void Rest(string text) => Outline.OrNull()?.Color = _resting;
}
