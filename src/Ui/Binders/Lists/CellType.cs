namespace Lexaloo.Ui;

/// <summary>What a cell of a long list stands for.</summary>
public enum CellType
{
    Cell,
    Header,
    Separator,
    CollapseButton,
}
