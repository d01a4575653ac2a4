/*
 * Copies one bound angle to the StartTurn of each particle system in the list at every bind,
 * passing over those that are no longer alive.
 */
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Says how far new particles are turned, in degrees.</summary>
public sealed class UIParticleRotationBinder : UIBinderBase
{
    [Set, Gives(typeof(float))]
    public PropertyIndexPair RotationProperty { get; set; }

    [Set]
    public Particles[] Particles { get; set; } = [];

    protected override void OnBind()
    {
        var rotation = GetPropertyValue<float>(RotationProperty);
        foreach (var particles in Particles.Where(static one => one.IsAlive()))
            particles.StartTurn = rotation;
    }
}
