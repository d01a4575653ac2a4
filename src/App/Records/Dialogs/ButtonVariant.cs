namespace Lexaloo.App;

public enum ButtonVariant
{
    Disabled = 0,
    Text = 1,
    SolidBorder = 2,
}
