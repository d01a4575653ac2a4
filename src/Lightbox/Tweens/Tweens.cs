using System.Numerics;

namespace Lightbox;

/// <summary>Makes the tweens. Their ease is <see cref="Ease.OutQuad"/> unless they are told another.</summary>
public static class Tweens
{
    public static ValueTween Value(Func<float> get, Action<float> set, float to, float seconds) =>
        Of((get, set), static by => by.get(), static (by, value) => by.set(value), to, seconds, Blend.Number);

    public static ValueTween Value(Func<int> get, Action<int> set, int to, float seconds) =>
        Of((get, set), static by => by.get(), static (by, value) => by.set(value), to, seconds, Blend.Count);

    public static ValueTween Value(Func<Vector2> get, Action<Vector2> set, Vector2 to, float seconds) =>
        Of((get, set), static by => by.get(), static (by, value) => by.set(value), to, seconds, Blend.Flat);

    public static ValueTween Value(Func<Vector3> get, Action<Vector3> set, Vector3 to, float seconds) =>
        Of((get, set), static by => by.get(), static (by, value) => by.set(value), to, seconds, Blend.Space);

    public static ValueTween Value(Func<Color> get, Action<Color> set, Color to, float seconds) =>
        Of((get, set), static by => by.get(), static (by, value) => by.set(value), to, seconds, Blend.Shade);

    /// <summary>Does something later.</summary>
    public static Tween Call(float seconds, Action action) => new Sequence().CallAt(0, action).Delay(seconds);

    /// <summary>In the world, as it lies when the tween starts and ends.</summary>
    public static ValueTween MoveTo(this Placement place, Vector3 to, float seconds) =>
        Of(place, static at => at.Position, static (at, value) => at.Position = value, to, seconds, Blend.Space);

    public static ValueTween MoveTo(this Placement place, Axis axis, float to, float seconds) =>
        Of(
            place,
            at => at.Position[(int)axis],
            (at, value) => at.Position = at.Position.With(axis, value),
            to,
            seconds
        );

    public static ValueTween LocalMoveTo(this Placement place, Vector3 to, float seconds) =>
        Of(place, static at => at.LocalPosition, static (at, to) => at.LocalPosition = to, to, seconds, Blend.Space);

    public static ValueTween LocalMoveTo(this Placement place, Axis axis, float to, float seconds) =>
        Of(
            place,
            at => at.LocalPosition[(int)axis],
            (at, value) => at.LocalPosition = at.LocalPosition.With(axis, value),
            to,
            seconds
        );

    /// <summary>Moves the anchored position.</summary>
    public static ValueTween SlideTo(this Box box, Vector2 to, float seconds) =>
        Of(box, static at => at.AnchoredPosition, static (at, to) => at.AnchoredPosition = to, to, seconds, Blend.Flat);

    public static ValueTween SlideTo(this Box box, Axis axis, float to, float seconds) =>
        Of(
            box,
            at => at.AnchoredPosition[(int)axis],
            (at, value) => at.AnchoredPosition = at.AnchoredPosition.With(axis, value),
            to,
            seconds
        );

    public static ValueTween SizeTo(this Box box, Vector2 to, float seconds) =>
        Of(box, static at => at.SizeDelta, static (at, value) => at.SizeDelta = value, to, seconds, Blend.Flat);

    public static ValueTween ScaleTo(this Placement place, float to, float seconds) =>
        place.ScaleTo(new Vector3(to), seconds);

    public static ValueTween ScaleTo(this Placement place, Vector3 to, float seconds) =>
        Of(place, static at => at.LocalScale, static (at, value) => at.LocalScale = value, to, seconds, Blend.Space);

    public static ValueTween ScaleTo(this Placement place, Axis axis, float to, float seconds) =>
        Of(
            place,
            at => at.LocalScale[(int)axis],
            (at, value) => at.LocalScale = at.LocalScale.With(axis, value),
            to,
            seconds
        );

    /// <summary>Turns to these angles the shorter way; by them, all the way, when it is relative.</summary>
    public static ValueTween TurnTo(this Placement place, Vector3 degrees, float seconds) =>
        Of(place, static at => at.LocalEuler, static (at, to) => at.LocalEuler = to, degrees, seconds, Blend.Turn);

    public static ValueTween FadeTo(this Group group, float to, float seconds) =>
        Of(group, static at => at.Alpha, static (at, value) => at.Alpha = value, to, seconds);

    public static ValueTween FadeTo(this Graphic graphic, float to, float seconds) =>
        Of(graphic, static at => at.Color.A / 255f, static (at, to) => at.Color = at.Color.WithAlpha(to), to, seconds);

    public static ValueTween ColorTo(this Graphic graphic, Color to, float seconds) =>
        Of(graphic, static at => at.Color, static (at, value) => at.Color = value, to, seconds, Blend.Shade);

    public static ValueTween FillTo(this Picture picture, float to, float seconds) =>
        Of(picture, static at => at.Fill, static (at, value) => at.Fill = value, to, seconds);

    public static ValueTween ValueTo(this Slider slider, float to, float seconds) =>
        Of(slider, static at => at.Value, static (at, value) => at.Value = value, to, seconds);

    private static ValueTween Of<T>(T owner, Func<T, float> get, Action<T, float> set, float to, float seconds) =>
        Of(owner, get, set, to, seconds, Blend.Number);

    private static ValueTween Of<TOwner, T>(
        TOwner owner,
        Func<TOwner, T> get,
        Action<TOwner, T> set,
        T to,
        float seconds,
        Blend<T> blend
    ) => new ValueTween<TOwner, T>(owner, get, set, to, seconds, blend);

    private static Vector3 With(this Vector3 vector, Axis axis, float value)
    {
        vector[(int)axis] = value;
        return vector;
    }

    private static Vector2 With(this Vector2 vector, Axis axis, float value)
    {
        vector[(int)axis] = value;
        return vector;
    }
}
