using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Keeps its box as large as the screen, whatever stands between them.</summary>
public sealed class ResolutionToRect : Component, IStep
{
    public enum Mode
    {
        /// <summary>The screen, counted 375 units wide.</summary>
        MatchMinSize,

        /// <summary>The same without notches and round corners.</summary>
        MatchMinSizeSafeArea,

        /// <summary>In pixels.</summary>
        MatchResolutionExactly,
    }

    private const float MinWidth = 375;

    [Set]
    public Mode SizeMode { get; set; }

    /// <summary>Units of the design for each pixel.</summary>
    public static float UIScale => MinWidth / Display.Width;

    void IStep.Step()
    {
        var pixels = new Vector2(Display.Width, Display.Height);
        Box?.SizeDelta = SizeMode switch
        {
            Mode.MatchMinSize => pixels * UIScale,
            Mode.MatchMinSizeSafeArea => Display.SafeArea.Size * UIScale,
            _ => pixels,
        };
    }
}
