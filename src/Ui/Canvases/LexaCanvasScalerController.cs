using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lets the canvas on its object count in units of the design, for whatever device.</summary>
public sealed class LexaCanvasScalerController : CanvasScaler
{
    private const float BaselineDPI = 160;
    private const float PhoneDesignWidth = 375;
    private const float TabletDesignWidth = 768;
    private const float TabletWordWheelHeight = 710;
    private const float TabletDedidAdozavWidth = 600;

    [Set]
    public LexaScaleMode ScaleMode { get; set; }

    /// <summary>Of the camera that shows the canvas, which may fill only a part of the screen.</summary>
    protected override Vector2 ViewSize => Object.Get<Canvas>()?.Camera?.PixelArea.Size ?? base.ViewSize;

    protected override float Compute() =>
        (ScaleMode, Display.IsTablet) switch
        {
            (LexaScaleMode.GameBoard, false) => ViewSize.X / PhoneDesignWidth,
            (LexaScaleMode.GameBoard, true) => ViewSize.X / TabletDesignWidth,
            (LexaScaleMode.WordWheel, true) => ViewSize.Y / TabletWordWheelHeight,
            (LexaScaleMode.DedidAdozav, true) => ViewSize.X / TabletDedidAdozavWidth,
            _ => Display.Dpi / BaselineDPI,
        };
}
