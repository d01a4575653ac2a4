using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lies beside what is animated, and starts another animation after it.</summary>
public sealed class AnimationTriggerDispatcher : Component, ITriggeredAnimation
{
    [Set]
    public Component? Target { get; set; }

    public void TriggerAnimation() => (Target.OrNull() as ITriggeredAnimation)?.TriggerAnimation();
}
