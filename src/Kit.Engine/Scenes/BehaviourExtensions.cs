using System.Collections;
using Lightbox;

namespace Lexaloo.Common.Scenes;

/// <summary>Puts actions off, as long as the component's object is active.</summary>
public static class BehaviourExtensions
{
    /// <returns>What can be stopped; nothing when there is no delay, and the action has run.</returns>
    public static Routine? InvokeDelayed(this Component component, Action? action, float delayInSeconds)
    {
        if (delayInSeconds > 0)
            return component.StartRoutine(After(Wait.Seconds(delayInSeconds), action));
        action?.Invoke();
        return null;
    }

    /// <summary>Runs the action once the current frame has been drawn.</summary>
    public static void InvokeAtEndOfFrame(this Component component, Action? action) =>
        component.StartRoutine(After(Wait.EndOfFrame, action));

    private static IEnumerator After(object? wait, Action? action)
    {
        yield return wait;
        action?.Invoke();
    }
}
