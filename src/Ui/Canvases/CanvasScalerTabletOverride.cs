using Lightbox;

namespace Lexaloo.Ui;

/// <summary>On a tablet the canvas on its object takes two pixels for each unit, and elsewhere what its scaler says.</summary>
public sealed class CanvasScalerTabletOverride : Component
{
    private const float NewScaleFactor = 2;

    private (ScaleMode Mode, float Factor)? _original;

    protected override void OnStarted()
    {
        Display.Resized += Fit;
        Fit();
    }

    protected override void OnDestroyed() => Display.Resized -= Fit;

    private void Fit()
    {
        if (Object.Get<CanvasScaler>() is not { } scaler)
            return;
        if (Display.IsTablet)
        {
            _original ??= (scaler.Mode, scaler.Factor);
            (scaler.Mode, scaler.Factor) = (ScaleMode.Factor, NewScaleFactor);
        }
        else if (_original is { } original)
        {
            (scaler.Mode, scaler.Factor) = original;
            _original = null;
        }
    }
}
