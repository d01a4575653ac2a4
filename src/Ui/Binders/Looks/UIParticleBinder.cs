/*
 * Starts or stops a set of particles when the bound flag changes, remembering the last value so
 * that a bind with the same one does nothing unless BindOnNoStateChange is set.
 */
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lets particles fly while a property is true.</summary>
public sealed class UIParticleBinder : UIBinderBase
{
    /// <summary>
    /// Null until the first bind, so that even a first false counts as a change and stops the
    /// particles.
    /// </summary>
    private bool? _lastState;

    [Set, Gives(typeof(bool))]
    public PropertyIndexPair ShouldPlayProperty { get; set; }

    [Set]
    public Particles[] Particles { get; set; } = [];

    /// <summary>The same value starts them anew.</summary>
    [Set]
    public bool BindOnNoStateChange { get; set; }

    protected override void OnBind()
    {
        var shouldPlay = GetPropertyValue<bool>(ShouldPlayProperty);
        if (!BindOnNoStateChange && shouldPlay == _lastState)
            return;
        _lastState = shouldPlay;
        foreach (var particles in Particles.Where(static one => one.IsAlive()))
        {
            // Stopped in both cases, so that a repeated true begins again.
            particles.Stop();
            if (shouldPlay)
                particles.Play();
        }
    }
}
