using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lets the particles of the state fly, and no others.</summary>
public sealed class ParticleSystemBinder : UIStateSwitchBinderBase
{
    protected override void Process(SceneObject go, bool active)
    {
        if (go.Get<Particles>() is not { } particles)
            Log<ParticleSystemBinder>.Error("No {0} on {1}", nameof(Particles), TraceSource);
        else if (active && !particles.IsPlaying)
            particles.Play();
        else if (!active && particles.IsPlaying)
            particles.Stop();
    }
}
