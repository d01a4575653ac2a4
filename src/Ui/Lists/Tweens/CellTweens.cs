/*
 * Builds the tweens that fade or slide a box, one way for each CellTweenTransition. Play treats
 * the present place as the end of an entrance or the start of an exit, while PlayTo starts from it
 * and ends at a given area. Both settle the target first and leave the rest to Slide, Fade and
 * FadeAndSlide. Starting positions, and the zero alpha of a fade-in, are set as the tween is
 * built, not when it plays.
 */
using System.Numerics;
using Lexaloo.Common.Scenes;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>The ways in which a cell, or a part of a dialog, comes, leaves and moves.</summary>
public static class CellTweens
{
    /// <summary>To where it stands now, or away from there.</summary>
    public static Tween Play(Box own, CellTweenEditorOptions options)
    {
        var target = options.Target ?? own;
        // Must be read before Slide puts the target at its start, since entrances end here.
        var place = target.AnchoredPosition;
        return options.Transition switch
        {
            CellTweenTransition.FadeOut => Fade(target, options, 0),
            CellTweenTransition.FadeInLeft => FadeAndSlide(target, options, place + RightBy(target.Area.Width), place),
            CellTweenTransition.SlideLeft => Slide(target, options, place + RightBy(ScreenWidth(target)), place),
            _ => Slide(target, options, place, place + RightBy(ScreenWidth(target))),
        };
    }

    /// <summary>From where it stands now to another place.</summary>
    /// <param name="targetRect">Counted from the upper left corner of the box above.</param>
    public static Tween PlayTo(Box own, Area targetRect, CellTweenEditorOptions options)
    {
        var target = options.Target ?? own;
        var place = target.AnchoredPosition;
        // The end is where the pivot comes to lie: corner (100, 50), size (200, 80) and pivot
        // (0.5, 0.5) give (200, 90).
        var end = targetRect.Corner + targetRect.Size * target.Pivot;
        // Start and end are given, so both slides do the same here; FadeOut leaves the area
        // unused.
        return options.Transition switch
        {
            CellTweenTransition.FadeOut => Fade(target, options, 0),
            CellTweenTransition.FadeInLeft => FadeAndSlide(target, options, place, end),
            _ => Slide(target, options, place, end),
        };
    }

    private static Sequence FadeAndSlide(Box target, CellTweenEditorOptions options, Vector2 start, Vector2 end)
    {
        GroupOf(target, options).Alpha = 0;
        var fade = GroupOf(target, options).FadeTo(1, options.Duration);
        // The slide is appended and so follows the fade: a Duration of 0.5 takes 1 second in all.
        // Building it already moves the target to its start, so the fade is seen there. The chosen
        // ease applies to the slide alone.
        return new Sequence().Append(fade).Append(Slide(target, options, start, end));
    }

    private static ValueTween Slide(Box target, CellTweenEditorOptions options, Vector2 start, Vector2 end)
    {
        target.AnchoredPosition = start;
        return Eased(target.SlideTo(end, options.Duration), options);
    }

    private static ValueTween Fade(Box target, CellTweenEditorOptions options, float alpha) =>
        Eased(GroupOf(target, options).FadeTo(alpha, options.Duration), options);

    private static ValueTween Eased(ValueTween tween, CellTweenEditorOptions options) =>
        tween.Ease(options.Ease, options.EaseOvershootOrAmplitude, options.EasePeriod);

    /// <summary>
    /// Adds a group to a target that has none, so that there is an alpha to fade.
    /// </summary>
    private static Group GroupOf(Box target, CellTweenEditorOptions options) =>
        options.CanvasGroup ?? target.Object.GetOrAddComponent<Group>();

    private static Vector2 RightBy(float way) => new(way, 0);

    /// <summary>
    /// Without a canvas above, the width is 0, and a slide by it covers no distance.
    /// </summary>
    private static float ScreenWidth(Box target) => target.Object.Above<Canvas>()?.Root.Box?.Area.Width ?? 0;
}
