using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Darkens while it is pressed. A scheme of colours can be loaded for it.</summary>
public sealed class BasicGraphicButton : BasicButtonBase
{
    private Color _shadowColor;

    [Set]
    public ButtonColorType ButtonColorType { get; set; }

    [Set]
    public Color NormalColor { get; set; } = Color.White;

    /// <summary>The address of a JSON file with a <see cref="SerializedButtonColors"/>.</summary>
    [Set]
    public string ColorData { get; set; } = "";

    [Set]
    public Graphic? BackgroundGraphic { get; set; }

    [Set]
    public UIGradient? Gradient { get; set; }

    [Set]
    public Shadow? Shadow { get; set; }

    [Set]
    public GraphicTarget[] GraphicTargets { get; set; } = [];

    public Color GraphicPressedColor { get; private set; }

    /// <summary>The scheme in use.</summary>
    public SerializedButtonColors? ButtonColors
    {
        get;
        set
        {
            field = value;
            if (value is null)
                return;
            value.ButtonType = ButtonColorType;
            SetGradientColors(value.TopGradientColor, value.BottomGradientColor);
            SetShadowColor(value.DropShadowColor);
            SetElementColorsFromColorData(value.ElementColor);
            SetPulseColor();
        }
    }

    public void ResetToDefaults() => ReloadColors(forceReloadColorData: true);

    public void ReloadColors(bool forceReloadColorData)
    {
        if (ColorData != "" && (forceReloadColorData || ButtonColors is null))
            ButtonColors = SerializedButtonColors.LoadFromTextAsset(Content.Load<string>(ColorData).WaitInPlace());
        GraphicPressedColor = ColorUtils.GetButtonPressedColor(NormalColor);
        foreach (var target in GraphicTargets)
            ReloadColor(target);
    }

    public void SetGradientColors(Color top, Color bottom) =>
        Gradient.OrNull()?.ColorKeys = [new(0, top), new(1, bottom)];

    public void SetShadowColor(Color color) => Shadow.OrNull()?.Color = color;

    public void SetElementColorsFromColorData(Color color)
    {
        foreach (var target in GraphicTargets)
        {
            if (target.ColorSource == GraphicButtonColorSource.LoadedElementColor)
                target.SetNormalColor(color);
        }
    }

    public void SetPulseColor() =>
        PulseImage
            .OrNull()
            ?.Color =
                ButtonColorType == ButtonColorType.Primary
                    ? ButtonColors!.BottomGradientColor
                    : ButtonColors!.ElementColor;

    protected override void OnCreated()
    {
        base.OnCreated();
        BackgroundGraphic ??= Object.Get<Graphic>() is { } graphic and not NonDrawingGraphic ? graphic : null;
        Gradient ??= Object.Get<UIGradient>();
        Shadow ??= Object.Get<Shadow>();
        _shadowColor = Shadow?.Color ?? default;
        foreach (var target in GraphicTargets)
            target.OriginalColor = target.Color;
        ReloadColors(forceReloadColorData: false);
    }

    protected override void TransitionPress(bool isPressDown)
    {
        BackgroundGraphic.OrNull()?.ColorTo(isPressDown ? GraphicPressedColor : NormalColor, FadeDuration);
        if (Shadow.OrNull() is { } shadow)
        {
            var color = ButtonColors?.DropShadowColor ?? _shadowColor;
            color = isPressDown ? ColorUtils.GetButtonPressedColor(color) : color;
            Tweens.Value(() => shadow.Color, value => shadow.Color = value, color, FadeDuration).On(shadow);
        }
        foreach (var target in GraphicTargets)
        foreach (var graphic in target.Graphics)
            graphic.ColorTo(isPressDown ? target.CachedPressedColor : target.CachedNormalColor, FadeDuration);
    }

    private void ReloadColor(GraphicTarget target)
    {
        if (target.ColorSource == GraphicButtonColorSource.OriginalColor)
            target.SetNormalColor(target.OriginalColor);
        else if (target.ColorSource == GraphicButtonColorSource.ButtonColor || ButtonColors is null)
            target.SetNormalColor(NormalColor);
    }
}
