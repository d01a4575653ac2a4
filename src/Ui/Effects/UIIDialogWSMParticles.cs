/*
 * Plays the original effect, then clones it CloneCount times in a row to its right, each copy
 * delayed by StaggerSpacing more than the one before. One routine removes the copies together; the
 * original stays.
 */
using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Plays an effect many times beside each other, one shortly after the other.</summary>
public sealed class UIIDialogWSMParticles : Component
{
    private const float Seconds = 4;

    [Set, RequireField]
    public Particles? ParticleObject { get; set; }

    /// <summary>How far the copies spread.</summary>
    [Set]
    public float BarSpacing { get; set; } = 4;

    [Set]
    public int CloneCount { get; set; } = 11;

    /// <summary>Seconds between two of them.</summary>
    [Set]
    public float StaggerSpacing { get; set; } = 0.2f;

    public void SpawnParticles()
    {
        if (ParticleObject is not { } original)
            return;
        original.Play();
        var copies = new List<SceneObject>();
        for (var i = 0; i < CloneCount; i++)
        {
            var copy = original.Object.Clone(original.Object.Parent);
            copies.Add(copy);
            // The last copy stops one step short of BarSpacing: with 11 copies over 4 units it
            // lies at 10 / 11 * 4, about 3.64.
            copy.Place.Position = original.Place.Position + new Vector3((float)i / CloneCount * BarSpacing, 0, 0);
            var particles = copy.Get<Particles>()!;
            particles.StartDelay = i * StaggerSpacing;
            particles.Simulate(0);
            particles.Play();
        }
        StartRoutine(Remove(copies));
    }

    private static IEnumerator<object?> Remove(List<SceneObject> copies)
    {
        // By default the last copy starts after 10 * 0.2 = 2 seconds, which leaves it 2 of these
        // 4.
        yield return Wait.Seconds(Seconds);
        foreach (var copy in copies)
            copy.OrNull()?.Destroy();
    }
}
