using Lightbox;

namespace Lexaloo.Common.Scenes;

public static class CameraUtils
{
    /// <summary>Switches off a camera whose picture is covered, and on again.</summary>
    public static void EnableOccludedCamera(Camera camera, bool enabled) => camera.Enabled = enabled;
}
