namespace Lexaloo.Ui;

/// <summary>Which drags go on to a list further up.</summary>
public enum ScrollForwardingMode
{
    All,
    Horizontal,
    Vertical,
}
