/*
 * Gives the canvas on its object a camera found by exact name, together with the wanted mode. This
 * happens on creation, and SetCanvasRenderCamera can be called again after RenderCameraName or
 * RenderMode has changed.
 */
using Brisko.Core.QLogger;
using Lexaloo.Common.Scenes;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lets the camera of a name show the canvas on its object. A camera that came with the canvas is switched off.</summary>
public sealed class CanvasCameraSetter : Component
{
    [Set]
    public string RenderCameraName { get; set; } = "UICamera";

    [Set]
    public CanvasMode RenderMode { get; set; } = CanvasMode.Camera;

    public void SetCanvasRenderCamera()
    {
        if (Object.Get<Canvas>() is not { } canvas)
            return;
        // The wider search runs only when Camera.All holds no match.
        var camera = Camera.All.FirstOrDefault(IsWanted)
            ?? GameHelper.FindObjectsOfTypeAll<Camera>().FirstOrDefault(IsWanted);
        if (camera is null)
        {
            Log<CanvasCameraSetter>.Error(
                "There is no camera {0} for the canvas {1}",
                RenderCameraName,
                GameHelper.TraceSource(Object)
            );
            return;
        }
        // A second call that finds the same camera leaves it on, since only a different one is
        // switched off.
        if (canvas.Camera is { } other && other != camera)
            other.Object.Active = false;
        (canvas.Camera, canvas.Mode) = (camera, RenderMode);
    }

    protected override void OnCreated() => SetCanvasRenderCamera();

    private bool IsWanted(Camera camera) => camera.Name == RenderCameraName;
}
