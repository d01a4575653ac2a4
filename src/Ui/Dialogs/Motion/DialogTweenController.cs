using Lightbox;

namespace Lexaloo.Ui;

/// <summary>The base of what moves dialogs. A new movement takes the one before to its end first.</summary>
public abstract class DialogTweenController : WidgetBase, IDialogTweenController
{
    private const float AroundSeconds = 0.12f;

    private Tween? _tween;

    /// <summary>What stands on the screen beside the panel that moves. It comes and goes with that.</summary>
    [Set]
    public Group? Around { get; set; }

    /// <summary>None for something that moves like a dialog, but isn't one.</summary>
    protected DialogSimple? Dialog { get; private set; }

    public virtual void StartShowAnimation()
    {
        End();
        Around?.FadeTo(1, AroundSeconds).From(0f).On(this);
        Begin(Show(), ShowAnimationComplete);
    }

    public virtual void ShowAnimationComplete() => Dialog?.OnStartShowAnimationComplete();

    public virtual void StartHideAnimation()
    {
        End();
        Around?.FadeTo(0, AroundSeconds).On(this);
        Begin(Hide(), HideAnimationComplete);
    }

    public virtual void HideAnimationComplete() => Dialog?.HideAnimationComplete();

    protected override void OnCreated() => Dialog = Object.Above<DialogSimple>();

    protected override void OnDestroyed() => _tween?.Kill();

    /// <summary>Whether a slow device goes without the movement. What tells something, as a celebration does, isn't left out.</summary>
    protected virtual bool CanBeLeftOut => false;

    /// <returns>None if the dialog is to be there at once.</returns>
    protected abstract Tween? Show();

    /// <returns>None if the dialog is to be gone at once.</returns>
    protected abstract Tween? Hide();

    /// <summary>Takes what moves to its end.</summary>
    protected void End() => _tween?.Kill(complete: true);

    private void Begin(Tween? tween, Action whenComplete)
    {
        _tween = tween?.WhenComplete(whenComplete);
        if (tween is null)
            whenComplete();
        else if (CanBeLeftOut && !PerformanceFeatures.AllowDialogTweens)
            End();
    }
}
