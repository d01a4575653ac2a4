namespace Lexaloo.Game;

/// <summary>Where a cell stands among those that look like one section.</summary>
public enum GameCellOrder
{
    First = 0,
    Middle = 1,
    Last = 2,
    Only = 3,
}
