namespace Lexaloo.Ui;

/// <summary>Where a grid stands. Those at the right and at the bottom grow from there.</summary>
public enum ChildAlignments
{
    UpperLeft,
    UpperCenter,
    UpperRight,
    MiddleLeft,
    MiddleCenter,
    MiddleRight,
    LowerLeft,
    LowerCenter,
    LowerRight,
}
