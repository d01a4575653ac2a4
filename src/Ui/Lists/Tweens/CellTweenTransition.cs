namespace Lexaloo.Ui;

public enum CellTweenTransition
{
    /// <summary>Appears one cell to the right of its place, and then moves there.</summary>
    FadeInLeft,
    FadeOut,

    /// <summary>Comes from beyond the right edge of the screen.</summary>
    SlideLeft,

    /// <summary>Leaves beyond the right edge of the screen.</summary>
    SlideOutRight,
}
