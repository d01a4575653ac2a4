using Lightbox;

namespace Lexaloo.Ui;

/// <summary>The dialog is there, and gone, at once.</summary>
public sealed class NoDialogTweenController : Component, IDialogTweenController
{
    private DialogSimple _dialog = null!;

    public void StartShowAnimation() => ShowAnimationComplete();

    public void ShowAnimationComplete() => _dialog.OnStartShowAnimationComplete();

    public void StartHideAnimation() => HideAnimationComplete();

    public void HideAnimationComplete() => _dialog.HideAnimationComplete();

    protected override void OnCreated() => _dialog = Object.Above<DialogSimple>()!;
}
