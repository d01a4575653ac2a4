using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>How things come and go. What comes runs from away to where it was; what goes, the other way.</summary>
public static class DialogTweens
{
    public static ValueTween GetScaleTween(
        Placement place,
        bool tweenIn,
        float duration,
        float minimumScale,
        Ease ease = Ease.Unset
    ) => Of(place.ScaleTo(minimumScale, duration), tweenIn, ease);

    public static ValueTween GetOpacityTween(Group group, bool tweenIn, float duration, Ease ease = Ease.Unset) =>
        Of(group.FadeTo(0, duration), tweenIn, ease);

    /// <summary>As <see cref="GetOpacityTween"/>, but ends fully visible whatever was there before.</summary>
    public static ValueTween GetMaxOpacityTween(Group group, bool tweenIn, float duration, Ease ease = Ease.Unset) =>
        group.FadeTo(tweenIn ? 1 : 0, duration).Ease(ease).From(tweenIn ? 0f : 1f);

    /// <summary>By its own height. With an upward direction it comes from below, and sinks back there.</summary>
    public static ValueTween GetSlideUpDownTween(
        Box box,
        bool tweenIn,
        bool upDirection,
        float duration,
        Ease ease = Ease.Unset
    )
    {
        var away = upDirection ? -box.Area.Height : box.Area.Height;
        return Of(box.LocalMoveTo(Axis.Y, box.LocalPosition.Y + away, duration), tweenIn, ease);
    }

    /// <summary>Unfolds from a line.</summary>
    public static ValueTween GetStandardTooltipTween(
        Placement place,
        bool tweenIn,
        float duration,
        Ease ease = Ease.Unset
    )
    {
        place.LocalScale = Vector3.One;
        return Of(place.ScaleTo(new Vector3(1, 0, 1), duration), tweenIn, ease);
    }

    /// <summary>All the way from beyond the right edge of the canvas.</summary>
    public static ValueTween GetSlideFromRightTween(Box box, bool tweenIn, float duration, Ease ease = Ease.Unset)
    {
        var canvas = box.Object.Above<Canvas>()!.Root.Box!;
        var left = canvas.ToLocal(box.ToWorld(new(box.Area.Corner, 0))).X;
        return Of(box.SlideTo(Axis.X, box.AnchoredPosition.X + canvas.Area.Right - left, duration), tweenIn, ease);
    }

    /// <summary>Unseen until everything on the board is in its place.</summary>
    public static Sequence GetGameBoardSlideFromRightTween(Box box, Group group, float duration, Ease ease)
    {
        group.Alpha = 0;
        return new Sequence()
            .Insert(0.2f, GetSlideFromRightTween(box, tweenIn: true, duration, ease))
            .Insert(0.1f, group.FadeTo(1, 0));
    }

    /// <summary>All the way from below the canvas.</summary>
    public static ValueTween GetGameboardMenuDialogTween(
        Box box,
        Box canvas,
        bool tweenIn,
        float duration,
        Ease ease,
        float amplitude,
        float amplitudeDuration
    ) =>
        Of(box.SlideTo(Axis.Y, -canvas.Area.Height, duration), tweenIn, Ease.Unset)
            .Ease(ease, amplitude, amplitudeDuration);

    /// <summary>All the way from above the canvas.</summary>
    public static ValueTween GetGameboardSlideFromTopDialogTween(
        Box box,
        Box canvas,
        bool tweenIn,
        float duration,
        Ease ease,
        float amplitude,
        float amplitudeDuration
    ) =>
        Of(box.SlideTo(Axis.Y, canvas.Area.Height, duration), tweenIn, Ease.Unset)
            .Ease(ease, amplitude, amplitudeDuration);

    /// <summary>From above the canvas to its middle.</summary>
    public static ValueTween GetInlineNotificationSlideFromTopDialogTween(
        Box box,
        Box canvas,
        bool tweenIn,
        float duration,
        float amplitude,
        Ease ease
    )
    {
        var tween = box.LocalMoveTo(Axis.Y, tweenIn ? 0 : canvas.Area.Height, duration).Ease(ease, amplitude);
        return tweenIn ? tween.From(canvas.Area.Height) : tween;
    }

    private static ValueTween Of(ValueTween away, bool tweenIn, Ease ease)
    {
        away.Ease(ease);
        return tweenIn ? away.From() : away;
    }
}
