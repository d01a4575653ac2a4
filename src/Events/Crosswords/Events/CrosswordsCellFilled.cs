namespace Lexaloo.Events;

/// <summary>What stands in a square has changed.</summary>
public sealed class CrosswordsCellFilled(int row, int col, CellLetterState state, string letter) : IEvent
{
    public int Row => row;

    public int Col => col;

    public CellLetterState State => state;

    /// <summary>Empty for one that was taken away.</summary>
    public string Letter => letter;
}
