/*
 * Works out from the open dialogs which of four areas are closed to touches, keeps the answers in
 * properties and sends each as an event on the game event bus. A change of either blocking dialog,
 * a DialogBlockerNeedUpdateEvent, or the first and last of nested DisableInput calls leads to
 * Update, which works everything out afresh. The constructor only subscribes, and Dispose ends
 * those subscriptions.
 */
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Events;

namespace Lexaloo.Ui;

/// <summary>Knows what can't be touched while dialogs are open, and tells the veils that see to it.</summary>
public sealed class InputDisablerSystem : IDisposable, IEventSubscriber<DialogBlockerNeedUpdateEvent>
{
    private readonly DialogStack _dialogs;
    private EventHandle<DialogBlockerNeedUpdateEvent>? _dialogGone;
    private int _extraDisables;

    public InputDisablerSystem(DialogManager dialogManager)
    {
        _dialogs = dialogManager.DialogStack;
        _dialogs.TopOpenBlockingDialog.Changed += OnChanged;
        _dialogs.TopOpenBlockingSecondary.Changed += OnChanged;
        GameEventBus.Instance.Subscribe(this, ref _dialogGone);
    }

    public bool InputDisabled { get; private set; }
    public bool GameboardInputDisabled { get; private set; }
    public bool DialogInputDisabled { get; private set; }
    public bool SecondaryInputDisabled { get; private set; }

    /// <summary>What the top dialog wants to be kept from touches.</summary>
    public BlockerType BlockerType => _dialogs.TopDialog.Value?.TemplateData?.BlockerType ?? BlockerType.None;

    /// <summary>Nothing can be touched until it is enabled as often.</summary>
    public void DisableInput()
    {
        // Only the step from 0 to 1 needs an update. After two calls the first EnableInput goes
        // from 2 to 1 and tells nobody; the second reaches 0 and does.
        if (_extraDisables++ == 0)
            Update();
    }

    public void EnableInput()
    {
        if (--_extraDisables == 0)
            Update();
    }

    /// <summary>A dialog's veil goes only when it has left the screen.</summary>
    public void OnEvent(DialogBlockerNeedUpdateEvent eventData) => Update();

    public void Dispose()
    {
        _dialogs.TopOpenBlockingDialog.Changed -= OnChanged;
        _dialogs.TopOpenBlockingSecondary.Changed -= OnChanged;
        GameEventBus.Instance.Unsubscribe(ref _dialogGone);
    }

    /// <summary>
    /// A dialog without template data fails the pattern and so counts as not on the board.
    /// </summary>
    private static bool IsOnBoard(DialogBase dialog) =>
        dialog.TemplateData is { SpawnLocation: not DialogSpawnLocation.UIRoot };

    private void OnChanged(object? sender, EventArgs? e) => Update();

    private void Update()
    {
        // One cause is enough: a visible scrim, a DisableInput not yet undone, or a modal dialog.
        InputDisabled = _dialogs.IsAnyScrimVisible || _extraDisables > 0 || _dialogs.IsAnyDialogModal.Value;
        var blocking = _dialogs.OpenDialogs().Where(static dialog => dialog.DoesInputBlocking()).ToArray();
        GameboardInputDisabled = Array.Exists(blocking, static dialog =>
            IsOnBoard(dialog) && dialog is { CanSeeThrough: true, IsSecondary: false }
        );
        DialogInputDisabled = Array.Exists(blocking, static dialog =>
            !IsOnBoard(dialog) && dialog is { CanSeeThrough: true, IsSecondary: false }
        );
        SecondaryInputDisabled = Array.Exists(blocking, static dialog => !IsOnBoard(dialog) && dialog.IsSecondary);
        // All four properties are set before the first event goes out, so a subscriber that reads
        // another of them finds it up to date. The events are sent even when nothing has changed.
        Tell(new InputDisabledEvent(InputDisabled));
        Tell(new GameboardInputDisabledEvent(GameboardInputDisabled));
        Tell(new DialogInputDisabledEvent(DialogInputDisabled));
        Tell(new SecondaryInputDisabledEvent(SecondaryInputDisabled));
    }

    private static void Tell<T>(T change)
        where T : class, IEvent => GameEventBus.Instance.Dispatch(change);
}
