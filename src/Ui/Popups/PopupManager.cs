/*
 * Holds popups in a first-in, first-out queue and opens the next one when no reason suppresses
 * them and the current one is no longer active. All opening goes through CheckAndProcessQueue,
 * which runs on an immediate request, on each state change of a dialog it opened, and on each call
 * of SuppressPopups. A deep link suppresses popups from its preparation to its post-processing.
 * The shown and closed events only feed IsDialogVisible, which doesn't hold back the queue.
 */
using Brisko.EventBus.Interfaces;
using Brisko.ObservableFramework;
using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Ui;

/// <summary>Shows popups one after the other, and none while somebody has a reason against it.</summary>
public sealed class PopupManager
    : PersistentInjectableBase,
        IDeepLinkHelper,
        IEventSubscriber<DialogShownEvent>,
        IEventSubscriber<DialogClosedEvent>
{
    private const string DeepLinkNoPopupsReason = "DeepLinkFlow";

    private readonly DialogManager _dialogs;
    private readonly Observable<bool> _isDialogVisible = new(false);
    private readonly List<PopupQueueData> _waiting = [];
    private readonly List<string> _reasons = [];
    private readonly Observable<bool> _areSuppressed = new(false);
    private PopupQueueData? _current;

    public PopupManager(DialogManager dialogs, DeepLinkManager links)
    {
        _dialogs = dialogs;
        links.RegisterDeepLinkHelper(this);
        Init();
    }

    /// <summary>Any dialog, not only popups.</summary>
    public IReadOnlyObservable<bool> IsDialogVisible => _isDialogVisible;

    public IReadOnlyObservable<bool> ArePopupsSuppressed => _areSuppressed;

    /// <param name="immediate">Shows it now if nothing is in its way.</param>
    public void QueueDynamicPopup(PopupQueueData popup, bool immediate)
    {
        // Compares instances, as PopupQueueData defines no equality: two objects with the same
        // UniqueKey both wait.
        if (!_waiting.Contains(popup))
            _waiting.Add(popup);
        if (immediate)
            CheckAndProcessQueue();
    }

    public void CheckAndProcessQueue()
    {
        // A popup that opens no dialog, or fails to spawn, isn't active, so the loop goes straight
        // on. With three waiting and the first giving null, the second opens and the third stays
        // until that one closes.
        while (_waiting.Count > 0 && !_areSuppressed.Value && _current is not { IsActive: true })
        {
            _current = _waiting[0];
            // Taken out before Show, so that a nested call during the opening can't open the same
            // one again.
            _waiting.RemoveAt(0);
            _current.Show()?.DialogStateChanged += (_, _) => CheckAndProcessQueue();
        }
    }

    /// <summary>Each reason has to be lifted as often as it was given. What has waited for the last one shows then.</summary>
    public void SuppressPopups(bool suppress, string reason)
    {
        // A list rather than a set, because the same reason may be given twice: after two adds,
        // one removal still leaves popups suppressed.
        if (suppress)
            _reasons.Add(reason);
        else
            _reasons.Remove(reason);
        _areSuppressed.Value = _reasons.Count > 0;
        CheckAndProcessQueue();
    }

    public Task PrepareForDeepLinkExecution(DeepLinkParameters parameters)
    {
        SuppressPopups(true, DeepLinkNoPopupsReason);
        return Task.CompletedTask;
    }

    public Task PostProcessDeepLink(DeepLinkParameters parameters)
    {
        SuppressPopups(false, DeepLinkNoPopupsReason);
        return Task.CompletedTask;
    }

    public void OnEvent(DialogShownEvent eventData) => _isDialogVisible.Value = true;

    /// <summary>
    /// Another dialog may still be open beneath the closed one, so the stack decides.
    /// </summary>
    public void OnEvent(DialogClosedEvent eventData) =>
        _isDialogVisible.Value = _dialogs.DialogStack.OpenDialogs().Any();

    protected override void InitializeInternal()
    {
        Events.Add<DialogShownEvent>(this);
        Events.Add<DialogClosedEvent>(this);
    }

    /// <summary>
    /// Only the waiting popups go; the reasons and the current popup are left as they are.
    /// </summary>
    protected override void DoLogout() => _waiting.Clear();

    protected override void Dispose(bool disposing)
    {
        base.Dispose(disposing);
        _waiting.Clear();
    }
}
