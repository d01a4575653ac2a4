namespace Lexaloo.Ui;

/// <summary>Where a dialog stands on its way over the screen.</summary>
public enum DialogLifecycle
{
    Pending,
    AnimatingIn,
    Active,
    AnimatingOut,
    Closed,
}
