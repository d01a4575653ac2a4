namespace Lexaloo.Ui;

/// <summary>Which line of a page comes to the same line of what is seen.</summary>
public enum SnapViewPosition
{
    Front,
    Center,
    Back,
}
