using System.Numerics;

namespace Lightbox;

internal struct Particle
{
    public Vector2 Place;
    public Vector2 Speed;

    /// <summary>Degrees, and degrees a second.</summary>
    public float Turn;
    public float Spin;

    public float Size;
    public float Age;
    public float Life;

    /// <summary>Where in its flutter it began, in turns.</summary>
    public float Phase;

    public int Sprite;
    public int Color;
}
