using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Fits its reference size into what its camera shows, not into the screen.</summary>
public sealed class CameraCanvasScaler : CanvasScaler
{
    protected override Vector2 ViewSize => Object.Get<Canvas>()?.Camera?.PixelArea.Size ?? base.ViewSize;
}
