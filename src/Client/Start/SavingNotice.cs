/*
 * Joins two signals, that the device can't write and that the back end can't, into one trouble
 * with one banner. HearBackend reads the back end's signal from a response header and sets it by
 * way of the main thread's dispatcher; Follow runs when either signal changes, begins or ends the
 * trouble and holds popups back meanwhile. If the player puts the banner away, Remind shows it
 * again after a pause, provided that the same trouble still lasts.
 */
using Brisko.Core.Net;
using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.Core.Util;
using Brisko.EventBus.Interfaces;
using Brisko.ObservableFramework;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Events;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Tasks;
using Lexaloo.Ui;

namespace Lexaloo.Client;

/// <summary>Says while somebody plays that the game can't save, until it can: what he does meanwhile may be lost.</summary>
internal sealed class SavingNotice : IDisposable, IEventSubscriber<HideInlineNotificationEvent>
{
    /// <summary>After the player has put the banner away.</summary>
    private static readonly TimeSpan Pause = TimeSpan.FromMinutes(1);

    /// <summary>Hints would cover it, and that the player has seen one or got a gift would be forgotten too.</summary>
    private const string NoPopupsReason = "Saving";

    private readonly IReadOnlyObservable<bool> _isDeviceStuck;
    private readonly Observable<bool> _isBackendStuck = new(false);
    private readonly WebClientBase _client;
    private readonly string _server;
    private readonly PopupManager _popups;
    private readonly ThreadDispatcherBase _mainThread;
    private readonly DataFlowAction _reaction;
    private readonly EventSubscriptions _events = new();
    /// <summary>
    /// Not null while there is trouble. Its task ends the banner, and as each trouble gets a new
    /// object, comparing references tells an old one from the present one.
    /// </summary>
    private TaskCompletionSource? _trouble;
    /// <summary>
    /// Set by the banner's own callback, so that a hide event which comes while another banner is
    /// up isn't taken for this one's.
    /// </summary>
    private bool _isShown;

    /// <param name="isDeviceStuck">Whether the game's own files can't be written.</param>
    /// <param name="client">By which the back end says the same of its own.</param>
    /// <param name="server">The back end's address.</param>
    public SavingNotice(
        IReadOnlyObservable<bool> isDeviceStuck,
        WebClientBase client,
        string server,
        PopupManager popups,
        ThreadDispatcherBase mainThread
    )
    {
        (_isDeviceStuck, _client, _server) = (isDeviceStuck, client, server);
        (_popups, _mainThread) = (popups, mainThread);
        // Calls Follow at once, so trouble that is there already is shown. The fields that Follow
        // reads must be set before this.
        _reaction = new DataFlowAction(Follow, invokeNow: true, _isDeviceStuck, _isBackendStuck);
        _client.OnSuccess += HearBackend;
        _client.OnError += HearBackend;
        _events.Add<HideInlineNotificationEvent>(this);
    }

    public void OnEvent(HideInlineNotificationEvent eventData)
    {
        if (!_isShown)
            return;
        _isShown = false;
        // When the trouble has ended, the banner went with it and no reminder is due.
        if (_trouble is { } trouble)
            Remind(trouble).DoNotAwait(Log<SavingNotice>.Instance);
    }

    public void Dispose()
    {
        _client.OnSuccess -= HearBackend;
        _client.OnError -= HearBackend;
        _events.End();
        _reaction.Dispose();
        // A reminder that is still waiting then finds another value than its own and shows
        // nothing.
        _trouble = null;
    }

    private void HearBackend(object? sender, WebRequestEventArgs e)
    {
        // A request without a real answer, or one to another server, says nothing about the back
        // end's folder, so the last known state stays.
        if (
            e.Result?.Response is not { Status: > 0 } answer
            || !e.Request.Url.StartsWith(_server, StringComparison.Ordinal)
        )
            return;
        // The header's presence counts, not its value. An answer without it clears the state.
        var isStuck = answer.GetHeader(DiskRoom.Header) is not null;
        if (isStuck != _isBackendStuck.Value)
            _mainThread.Invoke(() => _isBackendStuck.Value = isStuck);
    }

    private void Follow()
    {
        var isStuck = _isDeviceStuck.Value || _isBackendStuck.Value;
        // Nothing to do unless trouble begins or ends. If the device is stuck and the back end
        // follows, both sides are true and no second banner comes; the trouble lasts until both
        // have recovered.
        if (isStuck == (_trouble is not null))
            return;
        _popups.SuppressPopups(isStuck, NoPopupsReason);
        if (isStuck)
            Show(_trouble = new TaskCompletionSource());
        else
        {
            _trouble!.SetResult();
            _trouble = null;
        }
    }

    private async Task Remind(TaskCompletionSource trouble)
    {
        await TaskUtil.Delay(Pause);
        // Within the pause the trouble may have ended and another begun, which has shown its own
        // banner. Only the one that was put away is shown again.
        if (trouble == _trouble)
            Show(trouble);
    }

    private void Show(TaskCompletionSource trouble) =>
        GameEventBus.Instance.Dispatch(
            new ShowInlineNotificationEvent(
                new StandardInlineNotificationConfig
                {
                    MessageLocPackage = LocStartup.Package,
                    MessageLocKey = BackendProblems.FolderClosed.Key,
                    Icon = AssetRef.Of("icons/hard-drives"),
                    AutoDismissTimeSeconds = 0,
                    Until = trouble.Task,
                    IsStillTrue = () => trouble == _trouble,
                    InlineNotificationShownCallBack = () => _isShown = true,
                    FeatureKey = InlineNotificationFeatureKey.Saving,
                }
            )
        );
}
