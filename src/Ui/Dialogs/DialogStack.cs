using Brisko.Core.QLogger;
using Brisko.ObservableFramework;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Scenes;
using Lexaloo.Common.Tasks;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// The dialogs over each other, the top one first. While small ones go out, no other counts as shown. Pages follow each
/// other without a gap: the next one comes over the last, which is taken away behind it, or lies below it already.
/// </summary>
/// <param name="whenNextIsThere">Ends once all that were asked for are there, or will never be.</param>
public sealed partial class DialogStack(PerformanceManager? performanceManager, Func<Task> whenNextIsThere)
    : IBackButtonHandler
{
    private readonly Observable<DialogBase?> _topDialog = new(null);
    private readonly Observable<bool> _isStable = new(true);
    private readonly Observable<bool> _anyDialogs = new(false);

    /// <summary>They have closed, and are still in sight.</summary>
    private readonly List<DialogBase> _leaving = [];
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
            dialog.IsAlive() && IsStaying(dialog) && dialog.DialogState.Value != DialogLifecycle.Closed
        );

    public DialogBase? FirstDialog() => OpenDialogs().FirstOrDefault();

    /// <summary>The view model, or another component, of the topmost open dialog that has one.</summary>
    public T? GetDialog<T>()
        where T : class =>
        OpenDialogs().Select(dialog => dialog.Object.Get<T>()).FirstOrDefault(found => found != null);

    public bool IsViewModelOpen(ViewModelBase viewModel) => AllDialogs.Any(dialog => dialog.ViewModel == viewModel);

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
        var isInSight = IsInSight(dialog);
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
        dialog.Object.GetOrAddComponent<Group>().SwallowsTouches = true;
        if (isInSight)
            Leave(dialog);
        else
            Remove(dialog);
        GameEventBus.Instance.Dispatch(new DialogClosedEvent(dialog.Object));
    }

    public void DestroyDialogImmediately(DialogBase dialog)
    {
        Log<DialogStack>.Warn($"DestroyDialogImmediately called on: '{dialog.Object.Name}'");
        Remove(dialog);
    }

    /// <summary>Takes a part of a screen away while there is no room for it, and brings it back as it was.</summary>
    public void SetAside(DialogBase part, bool isAside)
    {
        if (part.Object.Active == !isAside)
            return;
        part.Object.Active = !isAside;
        if (!isAside)
        {
            Insert(part);
            return;
        }
        AllDialogs.Remove(part);
        UpdateStack();
    }

    /// <summary>Nothing appears any more for what goes.</summary>
    internal void End()
    {
        _ways = 0;
        IgnoreTaps();
        _isOver = true;
    }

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

    /// <summary>Shows the top dialog, unless that has to wait, and puts all in their places.</summary>
    public void UpdateStack()
    {
        // Whoever is told that one has closed may open and close others at once.
        AllDialogs.RemoveAll(dialog => !dialog.IsAlive() || IsStaying(dialog) && IsClosed(dialog));
        _leaving.RemoveAll(static dialog => !dialog.IsAlive());
        _anyDialogs.Value = AllDialogs.Count > 0;
        var top = AllDialogs.FirstOrDefault(IsStaying);
        if (_leaving.Count == 0 || top is { IsPage: true, DialogState.Value: DialogLifecycle.Pending })
            ShowTopDialog(top);
        UpdateDialogCameras();
    }

    private static bool IsClosed(DialogBase dialog) => dialog.DialogState.Value == DialogLifecycle.Closed;

    // Above all of its own kind, below those of a higher one. What is there at once lies below what leaves.
    private void Insert(DialogBase dialog)
    {
        var place = 0;
        while (
            place < AllDialogs.Count
            && (
                DialogSorting.Of(AllDialogs[place]) > DialogSorting.Of(dialog)
                || dialog.BypassShowAnimation && !IsStaying(AllDialogs[place])
            )
        )
            place++;
        AllDialogs.Insert(place, dialog);
        UpdateStack();
        // What belongs to a screen appears on it, whatever lies over both.
        if (dialog.IsEmbedded && dialog != _topDialog.Value)
            Appear(dialog);
    }

    private void ShowTopDialog(DialogBase? top)
    {
        if (top is null || top == _topDialog.Value)
        {
            _topDialog.Value = top;
            _isStable.Value = _leaving.Count == 0 && AllDialogs.All(static dialog => dialog.IsStable);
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
        if (dialog.IsPage)
            TakeNoTapsUntil(dialog.DialogState.WhenValueIsAsync(static state => state > DialogLifecycle.AnimatingIn));
        if (dialog is { Deed.IsUnasked: true, IsOverlay: true, IsPage: false })
            dialog.LetBeSeen();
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

    /// <summary>
    /// It has come, and no page lies over it, nor anything that stays, which still lets a page be seen, as does what says that
    /// the player waits. Who hears that one has closed may close the next at once.
    /// </summary>
    private bool IsInSight(DialogBase dialog) =>
        dialog.DialogState.Value > DialogLifecycle.Pending
        && !AllDialogs
            .TakeWhile(one => one != dialog)
            .Any(one =>
                one.IsPage
                    ? one.IsStable
                    : !dialog.IsPage && IsStaying(one) && !IsClosed(one) && one.ViewModel is not LoadingPageViewModel
            );

    private void Leave(DialogBase dialog)
    {
        _leaving.Add(dialog);
        if (dialog == _topDialog.Value)
            _topDialog.Value = null;
        _isStable.Value = false;
        if (dialog.IsPage)
            TakeNoTapsUntil(LeavePage(dialog));
        else
            Hide(dialog);
        UpdateDialogCameras();
    }

    private void Hide(DialogBase dialog)
    {
        dialog.Hide(() => EndLeave(dialog));
        // What lies below shows again.
        UpdateDialogCameras();
    }

    private void EndLeave(DialogBase dialog)
    {
        if (!_isOver && !IsStaying(dialog))
            Remove(dialog);
    }

    private void Remove(DialogBase dialog)
    {
        _leaving.Remove(dialog);
        // The way back from it begins before anybody hears that nothing is open.
        dialog.Release();
        AllDialogs.Remove(dialog);
        UpdateStack();
        GameEventBus.Instance.Dispatch(new DialogBlockerNeedUpdateEvent());
        KeepWhatWasSeen();
    }

    /// <summary>None of it comes again, however the game ends.</summary>
    private static void KeepWhatWasSeen() =>
        LocalStorageService.Instance.SaveNow().DoNotAwait(Log<DialogStack>.Instance);
}
