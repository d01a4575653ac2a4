using System.Numerics;

namespace Lightbox;

/// <summary>
/// Sends out many small pictures that fly, turn and fade by themselves. Whatever is said to it goes for the particles
/// below its object too.
/// </summary>
public class Particles : Graphic, IMoving
{
    // Seconds in one go: more would let particles leap over their curves.
    private const float LongestStep = 1 / 30f;
    private const float FlutterSteps = 4;

    private ParticleCloud? _cloud;

    public Particles() => Touchable = false;

    /// <summary>Each particle shows one of them, by chance; without any it is a plain rectangle.</summary>
    [Set]
    public List<Sprite> Sprites { get; set; } = [];

    /// <summary>Each particle has one of them, by chance.</summary>
    [Set]
    public List<Color> Colors { get; set; } = [];

    /// <summary>How many come out in a second.</summary>
    [Set]
    public float Rate { get; set; } = 10;

    [Set]
    public List<ParticleBurst> Bursts { get; set; } = [];

    /// <summary>How long they keep coming out.</summary>
    [Set]
    public float Seconds { get; set; } = 1;

    /// <summary>Begins anew when its time is over.</summary>
    [Set]
    public bool Loop { get; set; }

    [Set]
    public Between StartDelay { get; set; }

    /// <summary>Seconds that a particle lives.</summary>
    [Set]
    public Between Lifetime { get; set; } = 1;

    /// <summary>Units; a picture that is no square has this height.</summary>
    [Set]
    public Between Size { get; set; } = 10;

    /// <summary>Units a second.</summary>
    [Set]
    public Between Speed { get; set; } = 100;

    /// <summary>Where they fly, in degrees: 0 is to the right, 90 up.</summary>
    [Set]
    public Between Heading { get; set; } = new(0, 360);

    /// <summary>Degrees.</summary>
    [Set]
    public Between StartTurn { get; set; }

    /// <summary>Degrees a second.</summary>
    [Set]
    public Between Spin { get; set; }

    /// <summary>How often a second they turn over, as paper does.</summary>
    [Set]
    public float Flutter { get; set; }

    /// <summary>The area that they come out of, around the pivot.</summary>
    [Set]
    public Vector2 Shape { get; set; }

    /// <summary>Changes their speed by so much in a second.</summary>
    [Set]
    public Vector2 Gravity { get; set; }

    /// <summary>The air: the higher, the sooner they lose their speed.</summary>
    [Set]
    public float Drag { get; set; }

    /// <summary>Moves them all for as long as they live, whatever else does.</summary>
    [Set]
    public Vector2 Drift { get; set; }

    /// <summary>The share of its life in which a particle appears.</summary>
    [Set]
    public float FadeIn { get; set; }

    /// <summary>The share of its life in which it vanishes.</summary>
    [Set]
    public float FadeOut { get; set; } = 0.3f;

    /// <summary>The most particles at one time.</summary>
    [Set]
    public int Limit { get; set; } = 1000;

    /// <summary>Plays whenever its object comes on.</summary>
    [Set]
    public bool AutoPlay { get; set; } = true;

    /// <summary>The last particle is gone, and no more will come.</summary>
    [Set]
    public Signal Stopped { get; set; } = new();

    public bool IsEmitting => _cloud is { IsEmitting: true };

    /// <summary>Until the last particle is gone.</summary>
    public bool IsPlaying { get; private set; }

    public int Count => _cloud?.All.Length ?? 0;

    // They face the viewer however their object is turned, so each may lie any way around its centre.
    internal override Area Reach
    {
        get
        {
            var (lower, upper) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
            foreach (ref readonly var particle in Cloud.All)
            {
                var radius = new Vector2(LookOf(particle).Size.Length() / 2);
                lower = Vector2.Min(lower, particle.Place - radius);
                upper = Vector2.Max(upper, particle.Place + radius);
            }
            return Count == 0 ? default : Area.Between(lower, upper);
        }
    }

    internal override int Cost => 0;
    internal override bool IsSharp => true;

    private ParticleCloud Cloud => _cloud ??= new(this, Object.Stage!.Chance);

    /// <summary>Goes on where it was simulated to, or begins anew.</summary>
    public void Play()
    {
        foreach (var one in Object.Below<Particles>())
            one.PlayAlone();
    }

    /// <summary>Sends out no more; what flies goes on.</summary>
    public void Stop()
    {
        foreach (var one in Object.Below<Particles>())
            one._cloud?.Stop();
    }

    /// <summary>Takes away what flies.</summary>
    public void Clear()
    {
        foreach (var one in Object.Below<Particles>())
            one.ClearAlone();
    }

    /// <summary>Shows at once what it would after that time, and waits there to be played.</summary>
    public void Simulate(float seconds, bool restart = true)
    {
        foreach (var one in Object.Below<Particles>())
            one.SimulateAlone(seconds, restart);
    }

    bool IMoving.Move()
    {
        if (!IsPlaying)
            return false;
        Advance(Clock.Delta);
        if (Cloud.IsEmitting || Count > 0)
            return true;
        IsPlaying = false;
        Stopped.Raise();
        // Whoever heard of it may have started it again.
        return IsPlaying;
    }

    protected override void OnEnabled()
    {
        if (AutoPlay)
            PlayAlone();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        _cloud?.Stop();
        ClearAlone();
        IsPlaying = false;
    }

    protected override void Build(MeshBuilder mesh)
    {
        foreach (ref readonly var particle in Cloud.All)
        {
            var look = LookOf(particle);
            var uv = look.Sprite is { } sprite ? PictureMesh.UvOf(sprite) : new(0, 0, 1, 1);
            var first = mesh.VertexCount;
            mesh.AddQuad(new(-look.Size / 2, look.Size), uv, look.Color);
            var turn =
                Matrix3x2.CreateRotation(particle.Turn * MathF.PI / 180) * Matrix3x2.CreateTranslation(particle.Place);
            foreach (ref var vertex in mesh.Vertices[first..])
                vertex.Position = new(Vector2.Transform(new(vertex.Position.X, vertex.Position.Y), turn), 0);
        }
    }

    internal override void Draw(Painter painter)
    {
        painter.BeginLoose();
        foreach (ref readonly var particle in Cloud.All)
        {
            var (sprite, size, color) = LookOf(particle);
            painter.Loose(sprite, particle.Place, size, particle.Turn, color);
        }
    }

    private (Sprite? Sprite, Vector2 Size, Color Color) LookOf(in Particle particle)
    {
        var sprite = particle.Sprite < Sprites.Count ? Sprites[particle.Sprite] : null;
        var size = new Vector2(particle.Size * (sprite is null ? 1 : sprite.Size.X / sprite.Size.Y), particle.Size);
        if (Flutter > 0)
        {
            var seen = MathF.Abs(MathF.Cos((particle.Phase + particle.Age * Flutter) * MathF.Tau));
            size.Y *= MathF.Ceiling(seen * FlutterSteps) / FlutterSteps;
        }
        var color = particle.Color < Colors.Count ? Colors[particle.Color] * Color : Color;
        var share = particle.Age / particle.Life;
        var alpha = Math.Min(FadeIn > 0 ? share / FadeIn : 1, FadeOut > 0 ? (1 - share) / FadeOut : 1);
        return (sprite, size, alpha < 1 ? color.WithAlpha(color.A / 255f * alpha) : color);
    }

    private void PlayAlone()
    {
        if (!IsOn)
            return;
        if (!Cloud.IsEmitting)
            Cloud.Begin();
        IsPlaying = true;
        Object.Stage!.Movers.Add(this);
    }

    private void SimulateAlone(float seconds, bool restart)
    {
        if (Object.IsTemplate)
            return;
        IsPlaying = false;
        if (restart)
        {
            Cloud.Clear();
            Cloud.Begin();
        }
        Advance(seconds);
    }

    private void ClearAlone()
    {
        _cloud?.Clear();
        MarkShape();
    }

    private void Advance(float seconds)
    {
        for (; seconds > LongestStep; seconds -= LongestStep)
            Cloud.Advance(LongestStep);
        Cloud.Advance(seconds);
        MarkShape();
    }
}
