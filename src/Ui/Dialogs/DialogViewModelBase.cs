using Lightbox;

namespace Lexaloo.Ui;

/// <summary>The view model on the root of a dialog's template.</summary>
public abstract class DialogViewModelBase : ViewModelBase
{
    private Routine? _delayedClose;

    public DialogSimple? Dialog => Object.Get<DialogSimple>();

    /// <summary>Whoever is led elsewhere and comes back is still on it. None where no route has led to this dialog.</summary>
    public NavigationRouteModel? Visit =>
        Dialog?.TemplateData?.Id is { } id
        && ModelRoot.NavigationManager.CurrentRoute.Value is { } visit
        && visit.Route.DialogId == id
            ? visit
            : null;

    /// <summary>It hasn't begun to go.</summary>
    protected bool IsOpen => this.IsAlive() && Dialog is { DialogState.Value: < DialogLifecycle.AnimatingOut };

    /// <summary>Comes once, before the dialog begins to go, whoever closes it.</summary>
    public virtual void WillClose() { }

    public void Close() => Dialog?.Pop();

    /// <summary>The player's way back on the screen. It leaves what the back key leaves, and stays where that does.</summary>
    public void GoBack()
    {
        if (this is not IBackButtonHandler handler || !handler.OnBackButton())
            Close();
    }

    /// <summary>So long the player can read it: what he can't see waits for him.</summary>
    public void CloseAfterSeconds(float seconds) => CloseAfter(Wait.Seconds(seconds));

    public void CloseAfter(object? wait) => _delayedClose = StartRoutine(CloseLater(wait));

    public void CancelCloseAfterSeconds() => StopRoutine(_delayedClose);

    private IEnumerator<object?> CloseLater(object? wait)
    {
        yield return wait;
        Close();
    }
}
