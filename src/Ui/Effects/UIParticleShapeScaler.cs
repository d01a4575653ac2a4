using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lets an emitter made for one size of its box fill a box of another size.</summary>
public sealed class UIParticleShapeScaler : Component
{
    public enum ScaleAffected
    {
        None,
        Width,
        Height,
    }

    private Particles? _particles;
    private Vector2 _initialScale;

    [Set]
    public ScaleAffected ScaleX { get; set; }

    [Set]
    public ScaleAffected ScaleY { get; set; }

    /// <summary>The size that the emitter was made for.</summary>
    [Set, RequireField]
    public Vector2 WidthHeight { get; set; }

    public void UpdateParticleSystem()
    {
        if (_particles is not { } particles)
            return;
        var grown = Object.Box!.Area.Size / WidthHeight;
        particles.Shape = _initialScale * new Vector2(GrowthOf(ScaleX, grown), GrowthOf(ScaleY, grown));
    }

    protected override void OnStarted()
    {
        _particles = Object.Get<Particles>();
        _initialScale = _particles?.Shape ?? default;
        UpdateParticleSystem();
    }

    private static float GrowthOf(ScaleAffected affected, Vector2 grown) =>
        affected switch
        {
            ScaleAffected.Width => grown.X,
            ScaleAffected.Height => grown.Y,
            _ => 1,
        };
}
