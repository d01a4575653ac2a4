using Lexaloo.App;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Gallery;

/// <summary>Looks what lies below hints that leave the screen free for touches.</summary>
internal static class Hints
{
    /// <summary>A line for each that covers what it is about, or what the player needs.</summary>
    public static IEnumerable<string> FindCovering(TestStage stage) =>
        from hint in stage.Stage.Roots.SelectMany(static root => root.Below<TooltipViewModel>())
        where hint is { IsEnabled: true, HasVeil: false }
        let area = StageTouch.AreaOf(hint.Object)
        from item in AboutOf(stage, hint).Concat(MainButtons(stage, hint)).Concat(FreeOfHints(stage))
        let covered = area.Within(StageTouch.AreaOf(item))
        where covered is { Width: > 1, Height: > 1 }
        select $"{hint.Object.Path} \"{string.Join(' ', hint.Object.Below<TextGraphic>().Select(static t => t.Text))}\" covers {covered.Width:0} x {covered.Height:0} of {item.Path}";

    /// <summary>What it hangs on, and what is lifted for it.</summary>
    private static IEnumerable<SceneObject> AboutOf(TestStage stage, TooltipViewModel hint) =>
        hint.VerticalPosition == TooltipVerticalPosition.Center
            ? []
            : stage
                .Stage.Roots.SelectMany(static root => root.Below<ComponentHighlight>())
                .Select(static highlight => highlight.Object)
                .Prepend(hint.Object.Parent!);

    private static IEnumerable<SceneObject> MainButtons(TestStage stage, TooltipViewModel hint) =>
        from button in stage.Stage.Roots.SelectMany(static root => root.Below<BasicButtonBase>())
        where
            button is { Purpose: ButtonPurpose.Main, IsReactive: true }
            && button.Object.IsShown
            && button.Object.Above<TooltipViewModel>() is null
            && button.Object.Above<Canvas>()?.Root == hint.Object.Above<Canvas>()?.Root
            && !button.Object.Holds(hint.Object)
        select button.Object;

    private static IEnumerable<SceneObject> FreeOfHints(TestStage stage) =>
        stage
            .Stage.Roots.SelectMany(static root => root.Below<FreeOfHints>())
            .Where(static free => !free.IfNear)
            .Select(static free => free.Object)
            .Where(static item => item.IsShown);
}
