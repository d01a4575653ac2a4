using System.Numerics;

namespace Lightbox;

/// <summary>What a player can see of a stage.</summary>
internal static class StageSight
{
    /// <summary>
    /// Whether the centre of an object is on the screen before the player. A dialog hides nothing, since it lies on that
    /// screen and goes again.
    /// </summary>
    public static bool IsInSight(Stage stage, SceneObject item) =>
        IsShown(stage, item) && !IsBehindOtherScreen(stage, item);

    private static bool IsShown(Stage stage, SceneObject item)
    {
        var point = StageTouch.CenterOf(item);
        if (item.Get<Graphic>() is not { Depth: >= 0 } || !ScreenOf(stage).Contains(point))
            return false;
        for (var at = item; at is not null; at = at.Parent)
        {
            if (at.Get<Group>() is { Enabled: true, Alpha: 0 })
                return false;
            if (at.Get<Clip2D>() is { Enabled: true } && !StageTouch.AreaOf(at).Contains(point))
                return false;
        }
        return true;
    }

    private static bool IsBehindOtherScreen(Stage stage, SceneObject item)
    {
        var views = stage.Composition.Views;
        for (var i = views.Length - 1; i >= 0 && !views[i].Top.Holds(item); i--)
        {
            if (FillsScreen(stage, views[i].Top))
                return true;
        }
        return false;
    }

    private static bool FillsScreen(Stage stage, SceneObject item) =>
        item.Get<Picture>() is { Color.A: 255, Sprite: null }
            && StageTouch.AreaOf(item) is var area
            && area.Contains(Vector2.One)
            && area.Contains(ScreenOf(stage).Size - Vector2.One)
            && IsShown(stage, item)
        || item.Children.Any(child => child.GoesWithParent && FillsScreen(stage, child));

    private static Area ScreenOf(Stage stage) => new(0, 0, stage.Display.Width, stage.Display.Height);
}
