using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Stands on a cell and moves it. What it returns is already playing, unless it is put into a sequence.</summary>
public interface ICellTweenController
{
    Tween StartShowAnimation();

    Tween StartHideAnimation();

    /// <param name="targetRect">Where the cell belongs now, counted from the upper left corner of the contents.</param>
    Tween StartReadjustmentAnimation(Area targetRect);
}
