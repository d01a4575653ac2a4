using System.Numerics;

namespace Lightbox;

/// <summary>Where a player would touch an object, and whether that reaches it.</summary>
internal static class StageTouch
{
    /// <summary>Nothing lies over it, but the player has to wait.</summary>
    public const string TooEarly = "it has come only just, or after the last click there";

    public static Vector2 CenterOf(SceneObject item)
    {
        var center = item.Box?.Area.Center ?? Vector2.Zero;
        var camera = item.Above<Canvas>()?.ShownBy;
        var screen = Vector3.Transform(new(center, 0), Composition.ToScreen(item, camera));
        return new(screen.X, screen.Y);
    }

    /// <summary>In pixels of the screen.</summary>
    public static Area AreaOf(SceneObject item)
    {
        var toScreen = Composition.ToScreen(item, item.Above<Canvas>()?.ShownBy).Flatten();
        var area = item.Box?.Area ?? default;
        return Area.Between(
            Vector2.Transform(area.Corner, toScreen),
            Vector2.Transform(area.Corner + area.Size, toScreen)
        );
    }

    public static bool IsOnScreen(Stage stage, Vector2 point) =>
        new Area(0, 0, stage.Display.Width, stage.Display.Height).Contains(point);

    /// <summary>Whether what lies on top there belongs to a dialog, or screen, that the object doesn't stand on.</summary>
    public static bool IsOfAnotherPage(Hit? hit, SceneObject item) =>
        hit is { Object: var top } && top.Above<Canvas>()?.Root != item.Above<Canvas>()?.Root;

    /// <summary>Why a touch of its centre doesn't reach an object; none when it does.</summary>
    public static string? WhatCovers(Stage stage, SceneObject item, bool isKey = false)
    {
        var point = CenterOf(item);
        if (stage.Pointers.IsDeaf)
            return "the player has to wait for what he has done before";
        if (!item.IsActive)
            return "it is not active";
        if (!IsOnScreen(stage, point))
            return $"its centre is off the screen, at {point.X:0},{point.Y:0}";
        if (item.Above<Canvas>() is { } canvas && canvas.Object.Get<CanvasRaycaster>() is not { IsOn: true })
            return $"{canvas.Object.Path} has no raycaster that is on";
        if (stage.Pointers.FindHit(new PointerEvent { Position = point }) is not { } hit)
            return "nothing there catches touches";
        if (Group.IsDeaf(hit.Object))
            return $"{hit.Object.Path} swallows touches";
        // A label lets its button speak for it, and a button its label.
        if (!item.Holds(hit.Object) && !hit.Object.Holds(item))
            return $"{hit.Object.Path} lies over it";
        return stage.Pointers.Clicks.IsMeant(Finger.TakerOfClicks(hit), point, isKey) ? null : TooEarly;
    }
}
