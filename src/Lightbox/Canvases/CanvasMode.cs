namespace Lightbox;

public enum CanvasMode
{
    /// <summary>Fills the screen, above everything that cameras show.</summary>
    Overlay,

    /// <summary>Fills the view of its camera; without one it is an overlay.</summary>
    Camera,

    /// <summary>Stands in the world as it was placed, for every camera that shows its layer.</summary>
    World,
}
