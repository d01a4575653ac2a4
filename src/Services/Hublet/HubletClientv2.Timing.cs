namespace Brisko.Plenk.Services.Hublet;

// Follows the heartbeat of the main thread, and only while there is something to wait for.
public sealed partial class HubletClientv2
{
    private Action? onHeartBeat;
    private DateTime lastMessageReceived;
    private DateTime lastPingSent;
    private DateTime delayStarted;
    private TimeSpan reconnectionDelay;
    private int reconnectionAttempts;

    private DateTime Now => time.GetUtcNow().UtcDateTime;

    private void FollowHeartBeat(Action? handler)
    {
        heartBeat?.HeartBeat -= onHeartBeat;
        heartBeat?.HeartBeat += handler;
        onHeartBeat = handler;
    }

    /// <summary>Asks a silent server for a sign of life, and looks for a new connection when none comes.</summary>
    private void WatchSilence()
    {
        var silence = Since(ref lastMessageReceived);
        if (silence >= settings.ServiceTimeout)
            ForceReconnect();
        else if (
            silence >= settings.PingTimeout
            && Since(ref lastPingSent) >= settings.PingInterval
            && transport.State == State.Connected
        )
        {
            lastPingSent = Now;
            SendHubletMessage("5 ping");
        }
    }

    private void PlanReconnection()
    {
        delayStarted = Now;
        reconnectionDelay = ReconnectionDelay.Next(settings, reconnectionAttempts, reconnectionDelay);
        FollowHeartBeat(AwaitReconnection);
    }

    private void AwaitReconnection()
    {
        if (Since(ref delayStarted) < reconnectionDelay)
            return;
        Locked(() =>
        {
            if (currentState != StateType.ReconnectAfterDelay)
                return;
            reconnectionAttempts++;
            EnterInitiateConnection();
        });
    }

    private void ForgetFailedConnections()
    {
        reconnectionAttempts = 0;
        reconnectionDelay = TimeSpan.Zero;
    }

    private TimeSpan Since(ref DateTime moment)
    {
        // The device's clock may be set back: the wait begins anew then, instead of lasting for hours.
        if (moment > Now)
            moment = Now;
        return Now - moment;
    }
}
