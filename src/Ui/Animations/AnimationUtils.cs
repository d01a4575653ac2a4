using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

public static class AnimationUtils
{
    public static ValueTween DOColor(this Shadow shadow, Color endColor, float duration) =>
        Tweens.Value(() => shadow.Color, color => shadow.Color = color, endColor, duration).On(shadow);

    /// <summary>Lets several things fly to a target, one after the other; they are hidden once all are there.</summary>
    /// <param name="delayMultiplier">Seconds between two of them.</param>
    /// <param name="startPosition">Where their parent is put first.</param>
    public static void TranslateToTarget(
        IReadOnlyList<Box?>? transforms,
        Placement target,
        float flightDuration,
        float delayMultiplier,
        Placement? startPosition = null,
        Action? onComplete = null
    )
    {
        if (transforms is not { Count: > 0 })
            return;
        if (startPosition is not null && transforms[0].OrNull()?.Object.Parent is { } parent)
            parent.Place.Position = startPosition.Position;
        var flight = new Sequence().WhenComplete(() =>
        {
            foreach (var item in transforms)
                item.OrNull()?.Object.Active = false;
            onComplete?.Invoke();
        });
        for (var i = 0; i < transforms.Count; i++)
        {
            if (transforms[i].OrNull() is not { } item)
                continue;
            (item.LocalScale, item.AnchoredPosition, item.Object.Active) = (Vector3.One, Vector2.Zero, true);
            flight.Insert(i * delayMultiplier, item.MoveTo(target.Position, flightDuration));
            flight.Insert(i * delayMultiplier, item.ScaleTo(0.5f, flightDuration));
        }
    }
}
