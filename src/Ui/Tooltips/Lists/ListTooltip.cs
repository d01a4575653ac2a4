namespace Lexaloo.Ui;

/// <summary>How many lists a hint shows.</summary>
public enum ListTooltip
{
    Singlelist = 0,
    Duallist = 1,
}
