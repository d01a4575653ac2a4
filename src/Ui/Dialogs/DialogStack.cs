using Brisko.Core.QLogger;
using Brisko.ObservableFramework;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Scenes;
using Lexaloo.Common.Tasks;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// The dialogs over each other, the top one first. Only that one is shown; while it goes out, no other comes in.
/// </summary>
public sealed partial class DialogStack(PerformanceManager? performanceManager) : IBackButtonHandler
{
    private readonly Observable<DialogBase?> _topDialog = new(null);
    private readonly Observable<bool> _isStable = new(true);
    private readonly Observable<bool> _anyDialogs = new(false);

    /// <summary>On its way out.</summary>
    private DialogBase? _outDialog;
    private bool _isOver;

    public ObservableList<DialogBase> AllDialogs { get; } = [];

    /// <summary>None while one goes out and the next isn't shown yet.</summary>
    public IReadOnlyObservable<DialogBase?> TopDialog => _topDialog;

    /// <summary>No dialog is on its way in or out.</summary>
    public IReadOnlyObservable<bool> IsStable => _isStable;

    public IReadOnlyObservable<bool> AnyDialogs => _anyDialogs;

    /// <summary>The top one first, without those that go out.</summary>
    public IEnumerable<DialogBase> OpenDialogs() =>
        AllDialogs.Where(dialog =>
            dialog.IsAlive() && dialog != _outDialog && dialog.DialogState.Value != DialogLifecycle.Closed
        );

    public DialogBase? FirstDialog() => OpenDialogs().FirstOrDefault();

    /// <summary>The view model, or another component, of the topmost open dialog that has one.</summary>
    public T? GetDialog<T>()
        where T : class =>
        OpenDialogs().Select(dialog => dialog.Object.Get<T>()).FirstOrDefault(found => found != null);

    public bool IsViewModelOpen(ViewModelBase viewModel) => AllDialogs.Any(dialog => dialog.ViewModel == viewModel);

    public bool IsOutgoing(DialogBase dialog) => dialog == _outDialog;

    /// <summary>Makes the dialog from its loaded template.</summary>
    /// <exception cref="InvalidOperationException">There is no template, or no place for it.</exception>
    public SceneObject Spawn(DialogSpawnRequest request)
    {
        var problem = $"Cannot instance dialog {request.ProtoDialog.Id}: ";
        if (request.Handle.Result is not { } template)
            throw request.Handle.Error ?? new InvalidOperationException(problem + "asset returned null.");
        if (!request.TargetDialogRoot.IsAlive())
            throw new InvalidOperationException(problem + "target root is null.");

        var item = GameHelper.AddChild(request.TargetDialogRoot, template)!;
        var dialog = item.Get<DialogBase>() ?? item.Add<DialogSimple>();
        if (request.IsEmbedded)
        {
            dialog.SetAsEmbedded();
            item.Get<EmbeddedDialogInitializer>()?.MakeEmbedded.Raise();
        }
        dialog.JoinStack(this, request);
        Insert(dialog);
        GameEventBus.Instance.Dispatch(new DialogShownEvent(item));
        return item;
    }

    public void PopDialog(DialogBase? dialog)
    {
        if (!dialog.IsAlive() || dialog.DialogState.Value >= DialogLifecycle.AnimatingOut)
            return;
        dialog.Rest();
        try
        {
            (dialog.ViewModel as DialogViewModelBase)?.WillClose();
        }
        catch (Exception e)
        {
            Log<DialogStack>.Error(e, "Exception encountered while notifying dialog WillClose.");
        }
        dialog.DialogState.Value = DialogLifecycle.AnimatingOut;
        // A second tap on its button is no second wish.
        (dialog.Object.Get<Group>() ?? dialog.Object.Add<Group>()).SwallowsTouches = true;
        if (dialog == _topDialog.Value)
            HideTopDialog(dialog);
        else
            Remove(dialog);
        GameEventBus.Instance.Dispatch(new DialogClosedEvent(dialog.Object));
    }

    public void DestroyDialogImmediately(DialogBase dialog)
    {
        Log<DialogStack>.Warn($"DestroyDialogImmediately called on: '{dialog.Object.Name}'");
        Remove(dialog);
    }

    /// <summary>Nothing appears any more for what goes.</summary>
    internal void End() => _isOver = true;

    public void CheckForAnyDialogModal() =>
        _isAnyDialogModal.Value = AllDialogs.Any(dialog => dialog.IsAlive() && dialog.Modal);

    /// <summary>Does what the back key does to the top dialog.</summary>
    /// <returns>False when that is left to others.</returns>
    public bool Dismiss()
    {
        if (FirstDialog() is not { } dialog)
            return false;
        dialog.IsDismissed = true;
        if (dialog.Object.Get<IBackButtonHandler>()?.OnBackButton() == true)
        {
            dialog.IsDismissed = dialog.DialogState.Value >= DialogLifecycle.AnimatingOut;
            return true;
        }
        if (dialog.IsEmbedded)
            return false;
        PopDialog(dialog);
        return true;
    }

    /// <summary>Shows the top dialog, if nothing is on its way out, and puts all in their places.</summary>
    public void UpdateStack()
    {
        AllDialogs.RemoveAll(static dialog => !dialog.IsAlive());
        _anyDialogs.Value = AllDialogs.Count > 0;
        if (_outDialog is null)
            ShowTopDialog();
        UpdateDialogCameras();
    }

    // Above all of its own kind, below those of a higher one.
    private void Insert(DialogBase dialog)
    {
        var place = 0;
        while (place < AllDialogs.Count && DialogSorting.Of(AllDialogs[place]) > DialogSorting.Of(dialog))
            place++;
        AllDialogs.Insert(place, dialog);
        UpdateStack();
        // What belongs to a screen appears on it, whatever lies over both.
        if (dialog.IsEmbedded && dialog != _topDialog.Value)
            Appear(dialog);
    }

    private void ShowTopDialog()
    {
        var top = AllDialogs.FirstOrDefault();
        if (top is null || top == _topDialog.Value)
        {
            _topDialog.Value = top;
            _isStable.Value = AllDialogs.All(static dialog => dialog.IsStable);
            return;
        }
        _topDialog.Value = top;
        if (top is { IsEmbedded: false, DialogState.Value: DialogLifecycle.Pending })
        {
            _lastSurprise = Clock.Now;
            // Who was writing below it writes no more: Enter would still send that.
            if (Selection.Object?.Above<DialogBase>() != top)
                Selection.Object = null;
        }
        Appear(top);
    }

    private void Appear(DialogBase dialog)
    {
        _isStable.Value = false;
        dialog.DialogState.Value = DialogLifecycle.AnimatingIn;
        dialog.Show(() =>
        {
            if (dialog == _topDialog.Value || dialog.IsEmbedded)
                UpdateStack();
            // Also when another one covers it already: somebody may wait for it.
            if (dialog.DialogState.Value == DialogLifecycle.AnimatingIn)
                dialog.DialogState.Value = DialogLifecycle.Active;
            KeepWhatWasSeen();
        });
    }

    private void HideTopDialog(DialogBase dialog)
    {
        _outDialog = dialog;
        _topDialog.Value = null;
        _isStable.Value = false;
        dialog.Hide(() =>
        {
            if (_isOver)
                return;
            _outDialog = null;
            Remove(dialog);
            GameEventBus.Instance.Dispatch(new DialogBlockerNeedUpdateEvent());
        });
        UpdateDialogCameras();
    }

    private void Remove(DialogBase dialog)
    {
        // The way back from it begins before anybody hears that nothing is open.
        dialog.Release();
        AllDialogs.Remove(dialog);
        UpdateStack();
        KeepWhatWasSeen();
    }

    /// <summary>None of it comes again, however the game ends.</summary>
    private static void KeepWhatWasSeen() =>
        LocalStorageService.Instance.SaveAside().DoNotAwait(Log<DialogStack>.Instance);
}
