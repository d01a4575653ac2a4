using Brisko.Core.QLogger;

namespace Lexaloo.Ui;

/// <summary>A dialog that moves in and out as its tween controller does.</summary>
public sealed class DialogSimple : DialogBase
{
    private Action? _whenShown;
    private Action? _whenHidden;
    private bool _hasAppeared;

    public override void Show(Action whenVisible)
    {
        _whenShown += whenVisible;
        IsStable = _hasAppeared;
        Object.Active = true;
        if (_hasAppeared)
            Take(ref _whenShown)?.Invoke();
    }

    public override void OnStartShowAnimationComplete()
    {
        // What it opens now follows from what has opened it, or belongs here.
        using var deed = Deed is null ? Ui.Deed.BeginByItself() : Ui.Deed.Continue(Deed);
        base.OnStartShowAnimationComplete();
        IsStable = true;
        _hasAppeared = true;
        Take(ref _whenShown)?.Invoke();
    }

    public override void Hide(Action whenHidden)
    {
        IsStable = false;
        _whenHidden += whenHidden;
        // Below another screen it is out of sight already, and a part of a screen goes with that.
        if (TweenController is not null && Object.IsActive && !IsEmbedded)
        {
            TweenController.StartHideAnimation();
            return;
        }
        if (TweenController is null)
            Log<DialogBase>.Error($"{ViewModel?.GetType().Name} has nothing that could move it out.");
        HideAnimationComplete();
    }

    /// <summary>The tween controller says that the dialog is out of sight.</summary>
    public void HideAnimationComplete()
    {
        IsStable = true;
        Object.Active = false;
        Take(ref _whenHidden)?.Invoke();
    }

    /// <summary>Calls when the dialog has appeared; at once if it has.</summary>
    public void AddShowCallback(Action action)
    {
        if (_hasAppeared)
            action();
        else
            _whenShown += action;
    }

    public void AddHideCallback(Action action) => _whenHidden += action;

    // The stack must not wait for an object that went by another way.
    protected override void OnDestroyed()
    {
        IsStable = true;
        Take(ref _whenHidden)?.Invoke();
        DialogState.Value = DialogLifecycle.Closed;
        base.OnDestroyed();
    }

    private static Action? Take(ref Action? actions)
    {
        var taken = actions;
        actions = null;
        return taken;
    }
}
