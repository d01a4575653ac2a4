/*
 * Turns a particle system towards a target and sets its lifetime so that pieces drifting along its
 * x axis end on arrival. SetupParticleSystem remembers the target and leads to Send, at once or
 * after Delay. Send aims first and starts the particles only if that worked; with continuous
 * targeting it also starts a routine that aims again whenever an end has moved. StopParticleSystem
 * ends a waiting send and that routine along with the particles.
 */
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Sends small pieces that fly to a target and vanish just when they arrive.</summary>
public sealed class DooberingParticleSystem : Component
{
    private Routine? _targeting;

    /// <summary>Moves its pieces along its x axis by its drift; without one, that beside it.</summary>
    [Set]
    public Particles? DooberParticleSystem { get; set; }

    /// <summary>Where they start; without one, here.</summary>
    [Set]
    public Placement? DooberStartPosition { get; set; }

    [Set]
    public Placement? DooberToPosition { get; set; }

    /// <summary>Seconds before they set out.</summary>
    [Set]
    public float Delay { get; set; }

    /// <summary>Aims anew while pieces set out and either end moves.</summary>
    [Set]
    public bool IsContinuousTargetingEnabled { get; set; }

    /// <summary>The last piece has arrived.</summary>
    public Action? OnParticleSystemStopped { get; set; }

    private Placement Start => DooberStartPosition ?? Place;

    public void SetupParticleSystem() => SetupParticleSystem(DooberToPosition);

    public void SetupParticleSystem(Placement? target)
    {
        if (target is null)
            return;
        DooberToPosition = target;
        if (Delay > 0)
            StartRoutine(SendLater());
        else
            Send();
    }

    /// <summary>Sends no more, and takes away what flies.</summary>
    public void StopParticleSystem()
    {
        StopAllRoutines();
        DooberParticleSystem?.Stop();
        DooberParticleSystem?.Clear();
    }

    protected override void OnCreated()
    {
        DooberParticleSystem ??= Object.Get<Particles>();
        // Hooks the particles known at creation; others set later don't reach the callback. The
        // callback itself is looked up when the event is raised, so it may be set at any time.
        DooberParticleSystem?.Stopped.Raised += () => OnParticleSystemStopped?.Invoke();
    }

    private IEnumerator<object?> SendLater()
    {
        yield return Wait.Seconds(Delay);
        Send();
    }

    private void Send()
    {
        if (DooberParticleSystem is not { } particles || !TryAim())
            return;
        if (particles.Object.IsActive)
        {
            particles.Clear();
            particles.Simulate(0);
            particles.Play();
        }
        else
        {
            particles.Object.Active = true;
        }
        if (!IsContinuousTargetingEnabled)
            return;
        // A second send would otherwise leave two routines aiming at once.
        StopRoutine(_targeting);
        _targeting = StartRoutine(AimWhileEmitting(particles));
    }

    private IEnumerator<object?> AimWhileEmitting(Particles particles)
    {
        var aimedAt = (Start.Position, DooberToPosition!.Position);
        // Ends when nothing more is emitted or the target is gone.
        while (particles.IsEmitting && DooberToPosition.OrNull() is { } target)
        {
            var now = (Start.Position, target.Position);
            if (now != aimedAt)
                TryAim();
            aimedAt = now;
            yield return Wait.Frame;
        }
    }

    private bool TryAim()
    {
        var camera = Object.Above<Canvas>()?.Root.Camera;
        var targetCamera = DooberToPosition!.Object.Above<Canvas>()?.Root.Camera;
        if (camera is null || targetCamera is null)
            return false;
        var target = DooberToPosition.Position;
        // Under another camera the same world position can show elsewhere on the screen. The way
        // through the screen finds the point in this camera's world that covers the target.
        if (camera != targetCamera)
            target = camera.ToWorld(targetCamera.ToScreen(target));
        var particles = DooberParticleSystem!;
        if (DooberStartPosition is { } start)
            particles.Place.Position = start.Position;
        var way = target - Start.Position;
        particles.Place.Euler = new(0, 0, float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)));
        // The length is taken in the system's own scale, then divided by the speed. A way of (3,
        // 4) at scale 1 is 5 units, so a drift of 10 gives a lifetime of 0.5.
        var units = (way / particles.Place.Scale).Length();
        particles.Lifetime = units / particles.Drift.X;
        return true;
    }
}
