using Lightbox;

namespace Lexaloo.Tests;

internal static class TouchPlay
{
    /// <returns>How often it has come into sight since.</returns>
    public static Func<int> CountShows(this TestStage stage, string name)
    {
        var (count, isShown) = (0, false);
        stage.Passed += () =>
        {
            var wasShown = isShown;
            isShown = stage.Has(name);
            count += isShown && !wasShown ? 1 : 0;
        };
        return () => count;
    }

    /// <returns>All that takes a click now, and has nothing lying over it.</returns>
    public static List<SceneObject> FindButtons(this TestStage stage) =>
        [
            .. stage
                .Stage.Roots.ToArray()
                .SelectMany(static root => root.Below<Component>())
                .Where(static part => part is { Enabled: true } and IPointerClick)
                .Select(static part => part.Object)
                .Distinct()
                .Where(item => StageTouch.WhatCovers(stage.Stage, item) is null),
        ];
}
