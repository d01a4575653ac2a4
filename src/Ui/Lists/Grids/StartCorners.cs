namespace Lexaloo.Ui;

/// <summary>Where the first cell of a grid stands.</summary>
public enum StartCorners
{
    UpperLeft,
    UpperRight,
    LowerLeft,
    LowerRight,
}
