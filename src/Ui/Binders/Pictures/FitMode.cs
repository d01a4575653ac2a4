namespace Lexaloo.Ui;

/// <summary>Which side of a box stays when it takes the proportions of a picture.</summary>
public enum FitMode
{
    None,
    KeepWidth,
    KeepHeight,
}
