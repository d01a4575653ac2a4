namespace Lightbox;

/// <summary>Finds what is on a stage, what lies on top first.</summary>
internal static class StageSearch
{
    /// <summary>By what a test calls it: its name, or a path such as Row/Action with whatever lies between.</summary>
    public static Predicate<SceneObject> Called(string name)
    {
        var names = name.Split('/');
        return item => item.Name == name || EndsPath(item, names);
    }

    public static bool Says(SceneObject item, string text) => item.Get<TextGraphic>()?.Text == text;

    /// <summary>The same may stand on another screen too, out of the player's sight.</summary>
    public static SceneObject? FindInReach(Stage stage, Predicate<SceneObject> isWanted) =>
        FindTouchable(stage, isWanted) ?? Find(stage, isWanted);

    public static SceneObject? FindTouchable(Stage stage, Predicate<SceneObject> isWanted) =>
        Find(stage, item => isWanted(item) && StageTouch.WhatCovers(stage, item) is null);

    /// <returns>In the topmost view that has one, the first in the tree.</returns>
    public static SceneObject? Find(Stage stage, Predicate<SceneObject> isWanted)
    {
        var views = stage.Composition.Views;
        for (var i = views.Length - 1; i >= 0; i--)
        {
            if (Find(views[i].Top, isWanted) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>A whole screen or dialog, whose own object stands above what is drawn.</summary>
    public static bool HasScreen(Stage stage, string name)
    {
        var isCalledSo = Called(name);
        foreach (var view in stage.Composition.Views)
        {
            for (var above = view.Top.Parent; above is not null; above = above.Parent)
            {
                if (isCalledSo(above))
                    return true;
            }
        }
        return false;
    }

    private static SceneObject? Find(SceneObject item, Predicate<SceneObject> isWanted)
    {
        if (isWanted(item))
            return item;
        foreach (var child in item.Children)
        {
            if (child.GoesWithParent && Find(child, isWanted) is { } found)
                return found;
        }
        return null;
    }

    private static bool EndsPath(SceneObject item, string[] names)
    {
        var left = names.Length - 1;
        if (!HasName(item, names[left]))
            return false;
        for (var above = item.Parent; above is not null && left > 0; above = above.Parent)
        {
            if (HasName(above, names[left - 1]))
                left--;
        }
        return left == 0;
    }

    /// <summary>Lists number their rows.</summary>
    private static bool HasName(SceneObject item, string name) =>
        item.Name.StartsWith(name, StringComparison.Ordinal)
        && item.Name.AsSpan(name.Length) is [] or ['_', >= '0' and <= '9', >= '0' and <= '9', ..];
}
