namespace Lightbox;

/// <summary>What a tween is told before it starts. Each returns the tween, as the type it was.</summary>
public static class TweenOptions
{
    /// <param name="overshoot">Of back eases; the amplitude of elastic ones, and the runs of a flash.</param>
    /// <param name="period">Seconds of one elastic swing; 0 for the usual one.</param>
    public static T Ease<T>(this T tween, Ease ease, float overshoot = Easing.DefaultOvershoot, float period = 0)
        where T : Tween
    {
        if (ease != Lightbox.Ease.Unset)
            tween.Easing = new(ease, overshoot, period);
        return tween;
    }

    /// <param name="curve">Gives the share of the way for the share of the time.</param>
    public static T Ease<T>(this T tween, Func<float, float> curve)
        where T : Tween
    {
        tween.Easing = tween.Easing with { Curve = curve };
        return tween;
    }

    public static T Delay<T>(this T tween, float seconds)
        where T : Tween
    {
        tween.DelaySeconds = Math.Max(seconds, 0);
        return tween;
    }

    /// <param name="passes">-1 for ever.</param>
    public static T Loops<T>(this T tween, int passes, LoopKind kind = LoopKind.Restart)
        where T : Tween
    {
        tween.Passes = tween.IsOwned ? Math.Max(passes, 1) : passes;
        tween.LoopKind = kind;
        return tween;
    }

    /// <summary>The value given as the end becomes the start, at once; the tween runs back to what was there.</summary>
    public static T From<T>(this T tween)
        where T : ValueTween
    {
        tween.RunFrom(null);
        return tween;
    }

    /// <summary>Begins with this value, at once.</summary>
    public static T From<T>(this T tween, object start)
        where T : ValueTween
    {
        tween.RunFrom(start);
        return tween;
    }

    /// <summary>The end counts from the start. Say so before <see cref="From{T}(T)"/>.</summary>
    public static T Relative<T>(this T tween)
        where T : ValueTween
    {
        tween.BeRelative();
        return tween;
    }

    /// <summary>The value keeps to whole units.</summary>
    public static T Whole<T>(this T tween)
        where T : ValueTween
    {
        tween.IsWhole = true;
        return tween;
    }

    /// <summary>When the target is destroyed, the tween ends.</summary>
    public static T On<T>(this T tween, StageItem target)
        where T : Tween
    {
        tween.Target = target;
        return tween;
    }

    /// <summary>Doesn't play before it is told to.</summary>
    public static T Paused<T>(this T tween)
        where T : Tween
    {
        tween.Pause();
        return tween;
    }

    /// <summary>Stays when it is over, and can be played again.</summary>
    public static T Keep<T>(this T tween, bool keep = true)
        where T : Tween
    {
        tween.IsKept = keep;
        return tween;
    }

    /// <summary>Follows real time, whatever the clock's scale.</summary>
    public static T RealTime<T>(this T tween)
        where T : Tween
    {
        tween.IsRealTime = true;
        return tween;
    }

    public static T WhenComplete<T>(this T tween, Action? action)
        where T : Tween
    {
        tween.Callbacks.Completed = action;
        return tween;
    }

    /// <summary>Whenever its life ends, completed or not.</summary>
    public static T WhenKilled<T>(this T tween, Action? action)
        where T : Tween
    {
        tween.Callbacks.Killed = action;
        return tween;
    }
}
