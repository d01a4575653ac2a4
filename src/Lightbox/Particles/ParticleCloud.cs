/*
 * Carries the particles of one component through time. Begin draws a delay and sets the clock to
 * zero; Advance uses up the delay, emits for the seconds left over, then moves all particles by
 * the whole step, new ones included. Stop ends only the emission and Clear takes away only the
 * particles, so either can happen without the other.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Lightbox;

/// <summary>The particles that one component has sent out, and its way through the time of its emission.</summary>
internal sealed class ParticleCloud(Particles settings, Random chance)
{
    /// <summary>
    /// A size range of 10 to 20 yields just 10, 15 or 20.
    /// </summary>
    private const int Sizes = 3;

    private readonly List<Particle> _all = [];
    private float _delay;
    private float _time;
    /// <summary>
    /// The part of a particle still owed: at a rate of 10, steps of 0.04 seconds bring it to 0.4,
    /// 0.8 and 1.2, when one comes out and 0.2 stays.
    /// </summary>
    private float _due;

    /// <summary>
    /// A view into the list's own storage; don't hold it while particles are added or removed.
    /// </summary>
    public ReadOnlySpan<Particle> All => CollectionsMarshal.AsSpan(_all);
    public bool IsEmitting { get; private set; }

    public void Begin()
    {
        IsEmitting = true;
        (_time, _due) = (0, 0);
        _delay = settings.StartDelay.Pick(chance);
    }

    public void Stop() => IsEmitting = false;

    public void Clear() => _all.Clear();

    public void Advance(float seconds)
    {
        var waited = Math.Min(_delay, seconds);
        _delay -= waited;
        if (IsEmitting && _delay == 0)
            Emit(seconds - waited);
        Move(seconds);
    }

    private void Move(float seconds)
    {
        var kept = 0;
        var all = CollectionsMarshal.AsSpan(_all);
        // Exponential, so that the braking by itself comes out the same however the time is cut
        // into steps.
        var brake = MathF.Exp(-settings.Drag * seconds);
        foreach (ref var particle in all)
        {
            particle.Age += seconds;
            if (particle.Age >= particle.Life)
                continue;
            particle.Speed = (particle.Speed + settings.Gravity * seconds) * brake;
            particle.Place += (particle.Speed + settings.Drift) * seconds;
            particle.Turn += particle.Spin * seconds;
            all[kept++] = particle;
        }
        _all.RemoveRange(kept, _all.Count - kept);
    }

    private void Emit(float seconds)
    {
        var from = _time;
        _time += seconds;
        foreach (var burst in settings.Bursts)
        {
            // The start counts and the end doesn't, so a burst on the border of two steps goes off
            // once.
            if (burst.At >= from && burst.At < _time)
                Add(burst.Count);
        }
        // Only time before Seconds counts: if that is 1, a step of 0.2 from 0.9 pays for 0.1.
        _due += settings.Rate * Math.Min(seconds, Math.Max(settings.Seconds - from, 0));
        Add((int)_due);
        _due -= (int)_due;
        if (_time < settings.Seconds)
            return;
        if (settings.Loop)
            _time = 0;
        else
            Stop();
    }

    private void Add(int count)
    {
        // At the limit this is zero or less and nothing is added; what found no room isn't made up
        // for later.
        count = Math.Min(count, settings.Limit - _all.Count);
        for (var i = 0; i < count; i++)
            _all.Add(Make());
    }

    private Particle Make()
    {
        var (sin, cos) = MathF.SinCos(settings.Heading.Pick(chance) * MathF.PI / 180);
        return new()
        {
            Place = (new Vector2(chance.NextSingle(), chance.NextSingle()) - new Vector2(0.5f)) * settings.Shape,
            Speed = new Vector2(cos, sin) * settings.Speed.Pick(chance),
            Turn = settings.StartTurn.Pick(chance),
            Spin = settings.Spin.Pick(chance),
            Size = settings.Size.Pick(chance, Sizes),
            Life = settings.Lifetime.Pick(chance),
            Phase = chance.NextSingle(),
            Sprite = chance.Next(Math.Max(settings.Sprites.Count, 1)),
            Color = chance.Next(Math.Max(settings.Colors.Count, 1)),
        };
    }
}
