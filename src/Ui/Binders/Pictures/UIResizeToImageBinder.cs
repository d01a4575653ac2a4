using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Shows nothing, but gives its box the proportions of a picture.</summary>
public sealed class UIResizeToImageBinder : UIImageSpriteBinder
{
    [Set]
    public FitMode FitMode { get; set; }

    protected override void OnCreated()
    {
        LoadingBehavior = FallbackBehavior = FallbackBehavior.DoNotChange;
        base.OnCreated();
        // The target may be there to show the picture in an editor.
        Target?.Enabled = false;
    }

    protected override void SetSprite(Sprite? sprite)
    {
        if (sprite is not { Size: { X: > 0, Y: > 0 } size } || Box is not { Area.Size: var own } box)
            return;
        if (FitMode == FitMode.KeepWidth)
            box.SetSize(1, own.X * size.Y / size.X);
        else if (FitMode == FitMode.KeepHeight)
            box.SetSize(0, own.Y * size.X / size.Y);
    }
}
