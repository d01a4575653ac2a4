namespace Lexaloo.Ui;

/// <summary>Hears which dialogs the player looks at, to tell what the game was doing when it was slow.</summary>
public interface IPerformanceManager
{
    /// <summary>By the ids of their rows, where there are any.</summary>
    void MarkTopDialogsShowing(string? normalDialogName, string? secondaryDialogName);

    void MarkDialogStackStability(bool isStable);
}
