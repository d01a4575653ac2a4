using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Gives the camera beside it a part of a tablet's screen. On a phone it has all of it.</summary>
public sealed class IPadCameraController : Component, ISecondaryCamera
{
    private static readonly Area Whole = new(0, 0, 1, 1);

    private Camera? _cam;
    private Area _originalRect;

    /// <summary>In shares of the screen; without size, the camera is off.</summary>
    [Set]
    public Area IPadLandscape { get; set; } = Whole;

    [Set]
    public Area IPadPortrait { get; set; } = Whole;

    public bool IsSidePanel => Display.IsTablet;

    protected override void OnStarted()
    {
        _cam = Object.Get<Camera>();
        _originalRect = _cam?.Viewport ?? Whole;
        Display.Resized += Evaluate;
        Evaluate();
    }

    protected override void OnDestroyed() => Display.Resized -= Evaluate;

    private void Evaluate()
    {
        if (_cam.OrNull() is not { } camera)
            return;
        var area =
            !IsSidePanel ? _originalRect
            : Display.Width < Display.Height ? IPadPortrait
            : IPadLandscape;
        camera.Enabled = area is { Width: > 0, Height: > 0 };
        if (camera.Enabled)
            camera.Viewport = area;
    }
}
