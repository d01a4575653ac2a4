/*
 * Carries the connection's state from the platform to an observable and the event bus. Changes
 * pass through the main thread's dispatcher to Update, which ignores a state that is already
 * known.
 */
using Brisko.Core.Net;
using Brisko.Core.Util;
using Brisko.ObservableFramework;
using Lexaloo.Common.CrashReports;
using Lexaloo.Common.Events;

namespace Lexaloo.App;

/// <summary>Tells the app whether there is a connection.</summary>
public sealed class NetStatusManager : IDisposable
{
    private readonly Observable<bool> _isOnline;
    private readonly NetStatusBase _netStatus;
    private readonly ThreadDispatcherBase _mainThread;

    public NetStatusManager(Observable<bool> isOnline, NetStatusBase netStatus, ThreadDispatcherBase mainThread)
    {
        (_isOnline, _netStatus, _mainThread) = (isOnline, netStatus, mainThread);
        // Subscribing before the first Update leaves no gap in which a change could be missed.
        _netStatus.StatusChanged += HandleStatusChanged;
        Update();
    }

    public void Dispose() => _netStatus.StatusChanged -= HandleStatusChanged;

    private void HandleStatusChanged(object? sender, EventArgs e) => _mainThread.Invoke(Update);

    private void Update()
    {
        var isOnline = _netStatus.IsOnline;
        if (isOnline == _isOnline.Value)
            return;
        // Set before the event is dispatched, so that its listeners already find the new value
        // here.
        _isOnline.Value = isOnline;
        CrashReporter.LeaveBreadcrumb("Network status has been changed", $"Is online {isOnline}");
        GameEventBus.Instance.Dispatch(new NetStatusChangedEvent(isOnline));
    }
}
