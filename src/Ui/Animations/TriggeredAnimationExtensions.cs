using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lets a tween start what the dispatcher beside its target names, if there is one.</summary>
public static class TriggeredAnimationExtensions
{
    public static T DispatchTriggerOnComplete<T>(this T tween)
        where T : Tween =>
        (tween.Target as Component)?.Object.Get<AnimationTriggerDispatcher>() is { } dispatcher
            ? tween.DispatchTriggerOnComplete(dispatcher)
            : tween;

    public static T DispatchTriggerOnComplete<T>(this T tween, AnimationTriggerDispatcher dispatcher)
        where T : Tween => tween.WhenComplete(dispatcher.TriggerAnimation);

    /// <param name="atPosition">Seconds from the beginning.</param>
    public static Sequence InsertOptionalDispatch(this Sequence sequence, float atPosition, Component target)
    {
        if (target.Object.Get<AnimationTriggerDispatcher>() is { } dispatcher)
            sequence.CallAt(atPosition, dispatcher.TriggerAnimation);
        return sequence;
    }
}
