using System.Numerics;

namespace Lightbox;

/// <summary>Shows and lets touch what lies below its object only within the object's box.</summary>
public sealed class Clip2D : Component, IHitFilter
{
    public bool IsRaycastLocationValid(Vector2 screenPoint, Camera? eventCamera) =>
        Box?.Contains(screenPoint, eventCamera) ?? true;
}
