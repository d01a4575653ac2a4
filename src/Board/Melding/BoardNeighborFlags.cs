namespace Lexaloo.Board;

/// <summary>Which of the eight squares around one are occupied; top is the row above.</summary>
[Flags]
public enum BoardNeighborFlags
{
    None = 0,
    BottomRight = 1,
    Bottom = 2,
    BottomLeft = 4,
    Right = 8,
    Left = 16,
    TopRight = 32,
    Top = 64,
    TopLeft = 128,

    AllTopRight = Top | TopRight | Right,
    AllTopLeft = TopLeft | Top | Left,
    AllBottomRight = Right | Bottom | BottomRight,
    AllBottomLeft = Left | BottomLeft | Bottom,
}
