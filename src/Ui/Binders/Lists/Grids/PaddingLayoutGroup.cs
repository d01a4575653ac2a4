namespace Lexaloo.Ui;

/// <summary>A side of a layout group.</summary>
public enum PaddingLayoutGroup
{
    Top,
    Right,
    Left,
    Bottom,
}
