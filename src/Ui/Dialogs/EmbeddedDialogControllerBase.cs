using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Keeps a second screen open beside this one, on a tablet that lies.</summary>
public abstract class EmbeddedDialogControllerBase<T> : WidgetBase, ILateStep
    where T : DialogViewModelBase
{
    private DialogManager? _dialogs;
    private DialogController? _embedded;
    private bool _hasChanged;

    /// <summary>Since this screen is there. What comes with it waits until nobody sees it come.</summary>
    private bool _hasAppeared;

    void ILateStep.LateStep()
    {
        if (!_hasChanged)
            return;
        _hasChanged = false;
        ShowOrHide();
    }

    protected override void OnEnabled()
    {
        _dialogs = ModelRoot?.Find<DialogManager>();
        _dialogs?.IsShowingOverlayDialog.Changed += HandleChange;
        _dialogs?.IsPaneKept.Changed += HandleChange;
        Display.Resized += HandleResize;
        _hasChanged = true;
    }

    protected override void OnDisabled()
    {
        _dialogs?.IsShowingOverlayDialog.Changed -= HandleChange;
        _dialogs?.IsPaneKept.Changed -= HandleChange;
        Display.Resized -= HandleResize;
        Hide();
    }

    protected abstract DialogController? Spawn(DialogManager dialogs);

    private void HandleChange(object? sender, EventArgs? e) => _hasChanged = true;

    private void HandleResize() => _hasChanged = true;

    private void ShowOrHide()
    {
        if (_dialogs is null)
            return;
        // One of them is enough.
        if (HasRoom && _embedded?.Dialog is not { Active: true })
            _dialogs.DialogStack.GetDialog<T>()?.Dialog?.DestroyDialogImmediately();
        if (HasRoom && _embedded.IsNullOrClosed())
        {
            _hasAppeared = false;
            _embedded = Spawn(_dialogs);
            _embedded?.LoadComplete += (_, _) => PutInPlace();
        }
        PutInPlace();
    }

    private bool HasRoom => SidePane.LeavesRoomFor(Object.Get<ScreenArea>()?.LeastBesidePane ?? 0);

    private void PutInPlace()
    {
        if (_embedded?.Dialog?.Get<DialogBase>() is not { } part)
            return;
        _hasAppeared |= HasRoom && !_dialogs!.IsPaneKept.Value;
        _dialogs!.DialogStack.SetAside(part, !HasRoom || !_hasAppeared);
    }

    private void Hide()
    {
        // At the end of the app it goes with everything else.
        if (ModelRoot is not null)
            _embedded?.Close();
        _embedded = null;
    }
}
