namespace Lexaloo.Ui;

/// <summary>
/// Moves a dialog in and out. It lies in the dialog's template, and tells the dialog when it has finished.
/// </summary>
public interface IDialogTweenController
{
    void StartShowAnimation();

    /// <summary>The dialog is there at once.</summary>
    void ShowAnimationComplete();

    void StartHideAnimation();

    void HideAnimationComplete();
}
