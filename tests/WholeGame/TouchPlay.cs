using Lightbox;

namespace Lexaloo.Tests;

internal static class TouchPlay
{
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
