using System.Numerics;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Gallery;

/// <summary>
/// Measures how much of a button can be touched. Squares, letters and others that stand side by side are as large as their
/// row lets them be.
/// </summary>
internal sealed class TouchSizes
{
    private const float Needed = 44;

    /// <summary>As near are neighbours.</summary>
    private const float Gap = 10;

    /// <summary>What may be smaller, by a part of its path.</summary>
    private static readonly (string Path, string Why)[] Exceptions =
    [
        ("/Streak/Flame", "It stands in the line of a name, on a row that leads further."),
        ("/Face/Lifetime", "The same, on the card of an achievement."),
        ("/Who/Crown/Bonus", "The same, on an opponent's row."),
        ("/AdsMenu/", "Only who builds the game sees it."),
        ("Outside/Screen/Doors/", "The same."),
    ];

    private readonly Stage _stage;
    private readonly Dictionary<SceneObject, Area> _areas = [];

    private TouchSizes(Stage stage)
    {
        _stage = stage;
        foreach (var graphic in stage.Roots.SelectMany(static root => root.Below<Graphic>()))
        {
            if (
                graphic is { Touchable: true, IsOn: true, Object.IsShown: true, Depth: >= 0 }
                && graphic.Object.Above<IPointerClick>() is Component { Object: var taker }
            )
                _areas[taker] = _areas.TryGetValue(taker, out var known)
                    ? Join(known, ReachOf(graphic))
                    : ReachOf(graphic);
        }
    }

    /// <summary>A line for each button that is hard to hit.</summary>
    public static string[] FindSmall(TestStage stage)
    {
        var sizes = new TouchSizes(stage.Stage);
        return [.. sizes._areas.Select(sizes.Describe).OfType<string>().Distinct()];
    }

    private string? Describe(KeyValuePair<SceneObject, Area> pair)
    {
        var (item, area) = pair;
        var (isNarrow, isLow) = (area.Width < Needed - 0.5f, area.Height < Needed - 0.5f);
        return
            !isNarrow && !isLow
            || item.Get<BasicButtonBase>() is not { IsReactive: true }
            || Array.Exists(Exceptions, exception => item.Path.Contains(exception.Path, StringComparison.Ordinal))
            || StageTouch.WhatCovers(_stage, item) is not (null or StageTouch.TooEarly)
            || IsCut(item)
            || (!isNarrow || HasNeighbour(item, area, Vector2.UnitX))
                && (!isLow || HasNeighbour(item, area, Vector2.UnitY))
            ? null
            : $"{item.Path} has only {area.Width:0.#} x {area.Height:0.#} to touch";
    }

    private bool HasNeighbour(SceneObject item, Area area, Vector2 axis)
    {
        var reach = axis * ((Needed - Vector2.Dot(area.Size, axis)) / 2 + Gap);
        var around = Area.Between(area.Corner - reach, area.Corner + area.Size + reach);
        return _areas.Any(other =>
            !other.Key.Holds(item)
            && !item.Holds(other.Key)
            && other.Key.Get<BasicButtonBase>() is not null
            && other.Value.Overlaps(around)
        );
    }

    /// <summary>A part of it has been scrolled away.</summary>
    private static bool IsCut(SceneObject item)
    {
        var area = StageTouch.AreaOf(item);
        for (var above = item.Parent; above is not null; above = above.Parent)
        {
            if (above.Get<Clip2D>() is not null && area.Within(StageTouch.AreaOf(above)) != area)
                return true;
        }
        return false;
    }

    private static Area ReachOf(Graphic graphic)
    {
        var (area, padding) = (graphic.Box!.Area, graphic.TouchPadding);
        var toScreen = Composition.ToScreen(graphic.Object, graphic.Object.Above<Canvas>()?.ShownBy).Flatten();
        return Area.Between(
            Vector2.Transform(area.Corner + new Vector2(padding.Left, padding.Bottom), toScreen),
            Vector2.Transform(new(area.Right - padding.Right, area.Top - padding.Top), toScreen)
        );
    }

    private static Area Join(Area one, Area other) =>
        Area.Between(
            Vector2.Min(one.Corner, other.Corner),
            Vector2.Max(one.Corner + one.Size, other.Corner + other.Size)
        );
}
