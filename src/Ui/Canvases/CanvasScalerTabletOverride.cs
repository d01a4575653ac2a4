using Lightbox;

namespace Lexaloo.Ui;

/// <summary>On a tablet the canvas on its object takes two pixels for each unit.</summary>
public sealed class CanvasScalerTabletOverride : Component
{
    private const float NewScaleFactor = 2;

    protected override void OnStarted()
    {
        if (Display.IsTablet && Object.Get<CanvasScaler>() is { } scaler)
            (scaler.Mode, scaler.Factor) = (ScaleMode.Factor, NewScaleFactor);
    }
}
