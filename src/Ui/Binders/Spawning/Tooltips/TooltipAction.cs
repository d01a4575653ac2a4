namespace Lexaloo.Ui;

public enum TooltipAction
{
    Show,
    Hide,
}
