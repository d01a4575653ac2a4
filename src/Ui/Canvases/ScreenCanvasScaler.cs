using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// Shows a phone's screen as large as the view allows. A tablet shows more instead: texts and buttons keep their sizes.
/// </summary>
public sealed class ScreenCanvasScaler : CanvasScaler
{
    private static readonly Vector2 Phone = new(375, 667);
    private const float LeastTabletSide = 768;

    protected override float Compute()
    {
        var share = ViewSize / Phone;
        return Display.IsTablet
            ? MathF.Min(Display.Dpi / 160, MathF.Min(ViewSize.X, ViewSize.Y) / LeastTabletSide)
            : MathF.Min(share.X, share.Y);
    }
}
