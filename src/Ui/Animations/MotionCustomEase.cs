/*
 * Replaces the plain ease of a motion's tween with the same ease plus an overshoot, or an
 * amplitude and a period. It listens to the motion's Created signal, because the setting belongs
 * to one tween and a new tween comes without it.
 */
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Gives the ease of a motion another swing, each time that its tween is made.</summary>
public sealed class MotionCustomEase : Component
{
    public enum Kind
    {
        AmplitudePeriod,
        Overshoot,
    }

    [Set]
    public Motion? TargetTween { get; set; }

    [Set]
    public Kind OverrideType { get; set; }

    [Set, ShowWhenSibling(nameof(OverrideType), Kind.AmplitudePeriod)]
    public float Amplitude { get; set; }

    [Set, ShowWhenSibling(nameof(OverrideType), Kind.AmplitudePeriod)]
    public float Period { get; set; }

    [Set, ShowWhenSibling(nameof(OverrideType), Kind.Overshoot)]
    public float Overshoot { get; set; }

    public void ApplyModifications()
    {
        if (TargetTween.OrNull() is not { Tween: { } tween } motion)
            return;
        if (OverrideType == Kind.Overshoot)
            tween.Ease(motion.Ease, Overshoot);
        else
            tween.Ease(motion.Ease, Amplitude, Period);
    }

    protected override void OnCreated()
    {
        // Without a set target, the motion on the same object is taken.
        TargetTween ??= Object.Get<Motion>();
        TargetTween?.Created.Raised += ApplyModifications;
        // A tween made before the subscription gets its ease here; without one, this does nothing.
        ApplyModifications();
    }

    protected override void OnDestroyed() => TargetTween?.Created.Raised -= ApplyModifications;
}
