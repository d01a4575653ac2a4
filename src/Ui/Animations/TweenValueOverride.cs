/*
 * Writes a motion's starting value straight onto what it animates. MotionSequencer calls Apply for
 * each motion with an override just before adding its tween to the sequence. The motion's kind
 * decides which property is written; kinds without a case are left alone.
 */
using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Where a motion begins, whatever is there.</summary>
public sealed class TweenValueOverride
{
    [Set, RequireField]
    public Motion? Animation { get; set; }

    /// <summary>Of a fade, the first number.</summary>
    [Set]
    public Vector3 Value { get; set; }

    internal void Apply()
    {
        // A motion without a target animates its own object.
        var target = Animation!.Target.OrNull() ?? Animation.Place;
        switch (Animation.Kind)
        {
            // Things with a box are placed by anchor, and Z is dropped.
            case MotionKind.Move when target.Box is { } box:
                box.AnchoredPosition = new(Value.X, Value.Y);
                break;
            case MotionKind.Move:
                target.Place.Position = Value;
                break;
            case MotionKind.LocalMove:
                target.Place.LocalPosition = Value;
                break;
            case MotionKind.Scale:
                target.Place.LocalScale = Value;
                break;
            // A group wins over a graphic, so its alpha is set and the graphic's colour stays. A
            // Value of (0.5, 0, 0) gives alpha 0.5.
            case MotionKind.Fade when (target as Group ?? target.Object.Get<Group>()) is { } group:
                group.Alpha = Value.X;
                break;
            case MotionKind.Fade when (target as Graphic ?? target.Object.Get<Graphic>()) is { } graphic:
                graphic.Color = graphic.Color.WithAlpha(Value.X);
                break;
        }
    }
}
