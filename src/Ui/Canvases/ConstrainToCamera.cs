/*
 * Sets the object's OnlyCamera when enabled and clears it when disabled; a change of TargetCam
 * takes effect at the next enabling.
 */
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Keeps its object for one camera.</summary>
public sealed class ConstrainToCamera : Component
{
    [Set, RequireField]
    public Camera? TargetCam { get; set; }

    protected override void OnEnabled() => Object.OnlyCamera = TargetCam;

    protected override void OnDisabled() => Object.OnlyCamera = null;
}
