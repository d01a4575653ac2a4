namespace Lexaloo.Ui;

public enum Constrains
{
    /// <summary>As many columns as there is room for.</summary>
    Flexible,
    FixedColumnNumber,
    FixedRowsNumber,
}
