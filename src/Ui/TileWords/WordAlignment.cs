namespace Lexaloo.Ui;

public enum WordAlignment
{
    Left,
    Center,
    Right,
}
