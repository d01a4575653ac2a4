namespace Brisko.Plenk.Services.Hublet;

// Follows the heartbeat of the main thread, and only while there is something to wait for.
public sealed partial class HubletClientv2
{
    private Action? _onHeartBeat;
    private DateTime _lastMessageReceived;
    private DateTime _lastPingSent;
    private DateTime _delayStarted;
    private TimeSpan _reconnectionDelay;
    private int _reconnectionAttempts;

    private DateTime Now => _time.GetUtcNow().UtcDateTime;

    private void FollowHeartBeat(Action? handler)
    {
        _heartBeat?.HeartBeat -= _onHeartBeat;
        _heartBeat?.HeartBeat += handler;
        _onHeartBeat = handler;
    }

    /// <summary>Asks a silent server for a sign of life, and looks for a new connection when none comes.</summary>
    private void WatchSilence()
    {
        var silence = Since(ref _lastMessageReceived);
        if (silence >= _settings.ServiceTimeout)
            ForceReconnect();
        else if (
            silence >= _settings.PingTimeout
            && Since(ref _lastPingSent) >= _settings.PingInterval
            && _transport.State == State.Connected
        )
        {
            _lastPingSent = Now;
            SendHubletMessage("5 ping");
        }
    }

    private void PlanReconnection()
    {
        _delayStarted = Now;
        _reconnectionDelay = ReconnectionDelay.Next(_settings, _reconnectionAttempts, _reconnectionDelay);
        FollowHeartBeat(AwaitReconnection);
    }

    private void AwaitReconnection()
    {
        if (Since(ref _delayStarted) < _reconnectionDelay)
            return;
        Locked(() =>
        {
            if (_currentState != StateType.ReconnectAfterDelay)
                return;
            _reconnectionAttempts++;
            EnterInitiateConnection();
        });
    }

    private void ForgetFailedConnections()
    {
        _reconnectionAttempts = 0;
        _reconnectionDelay = TimeSpan.Zero;
    }

    private TimeSpan Since(ref DateTime moment)
    {
        // The device's clock may be set back: the wait begins anew then, instead of lasting for hours.
        if (moment > Now)
            moment = Now;
        return Now - moment;
    }
}
