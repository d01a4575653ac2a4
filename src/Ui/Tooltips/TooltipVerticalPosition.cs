namespace Lexaloo.Ui;

/// <summary>Where a hint lies, seen from what it is about.</summary>
public enum TooltipVerticalPosition
{
    Above = 0,
    Below = 1,
    Center = 2,
}
