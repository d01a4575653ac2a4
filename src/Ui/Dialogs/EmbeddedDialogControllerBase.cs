using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Keeps a second screen open beside this one, on a tablet that lies.</summary>
public abstract class EmbeddedDialogControllerBase<T> : WidgetBase
    where T : DialogViewModelBase
{
    private DialogManager? _dialogs;
    private DialogController? _embedded;

    protected override void OnEnabled()
    {
        _dialogs = ModelRoot?.Find<DialogManager>();
        _dialogs?.IsShowingOverlayDialog.Changed += HandleOverlay;
        Display.Resized += ShowOrHide;
        ShowOrHide();
    }

    protected override void OnDisabled()
    {
        _dialogs?.IsShowingOverlayDialog.Changed -= HandleOverlay;
        Display.Resized -= ShowOrHide;
        Hide();
    }

    protected abstract DialogController? Spawn(DialogManager dialogs);

    private void HandleOverlay(object? sender, EventArgs? e)
    {
        if (!_dialogs!.IsShowingOverlayDialog.Value)
            ShowOrHide();
    }

    private void ShowOrHide()
    {
        if (!SidePane.LeavesRoomFor(Object.Get<ScreenArea>()?.LeastBesidePane ?? 0))
        {
            Hide();
            return;
        }
        if (!_embedded.IsNullOrClosed() || _dialogs is null)
            return;
        // One dialog is enough. If it was the only one, its end brings the other.
        _dialogs.DialogStack.GetDialog<T>()?.Dialog?.DestroyDialogImmediately();
        if (_embedded.IsNullOrClosed() && !IsCovered)
            _embedded = Spawn(_dialogs);
    }

    /// <summary>Nothing of this screen is seen until the dialogs have closed.</summary>
    private bool IsCovered =>
        _dialogs!.DialogStack.AllDialogs.Any(static dialog => dialog is { CanSeeThrough: false, IsSidePanel: false });

    private void Hide()
    {
        // At the end of the app it goes with everything else.
        if (ModelRoot is not null)
            _embedded?.Close();
        _embedded = null;
    }
}
