namespace Lexaloo.Ui;

public enum ButtonColorType
{
    Primary,
    Secondary,
    Tertiary,
}
