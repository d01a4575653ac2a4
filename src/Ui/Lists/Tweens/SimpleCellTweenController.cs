/*
 * Plays the entrance, exit and move of a cell through CellTweens, each with its own options. The
 * cell needs a Box when one starts, though a Target in the options moves instead of it.
 */
using Lightbox;

namespace Lexaloo.Ui;

public sealed class SimpleCellTweenController : Component, ICellTweenController
{
    [Set]
    public CellTweenEditorOptions ShowCellTweenOptions { get; set; } = new();

    /// <summary>
    /// Transition starts as FadeInLeft, the enum's first value, here too, so a cell that is to
    /// leave needs another one set.
    /// </summary>
    [Set]
    public CellTweenEditorOptions HideCellTweenOptions { get; set; } = new();

    /// <summary>How it moves up when another cell has left.</summary>
    [Set]
    public CellTweenEditorOptions ReadjustmentOptions { get; set; } = new();

    public Tween StartShowAnimation() => CellTweens.Play(Box!, ShowCellTweenOptions);

    public Tween StartHideAnimation() => CellTweens.Play(Box!, HideCellTweenOptions);

    public Tween StartReadjustmentAnimation(Area targetRect) =>
        CellTweens.PlayTo(Box!, targetRect, ReadjustmentOptions);
}
