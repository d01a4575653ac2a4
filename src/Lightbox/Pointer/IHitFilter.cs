using System.Numerics;

namespace Lightbox;

/// <summary>May let touches of its object, and of all below, through to what lies behind.</summary>
public interface IHitFilter
{
    bool IsRaycastLocationValid(Vector2 screenPoint, Camera? eventCamera);
}
