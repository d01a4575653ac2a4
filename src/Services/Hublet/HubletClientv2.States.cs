using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Hublet;

// Everything here runs under the lock. Whoever enters a state does what it is there for, which may lead to the next.
public sealed partial class HubletClientv2
{
    // From where each state may be entered. Asked for from anywhere else, nothing happens.
    private static readonly Dictionary<StateType, StateType[]> Predecessors = new()
    {
        [StateType.Idle] = [StateType.DisconnectWithoutRetry, StateType.CheckMaxConnectionAttempts],
        [StateType.InitiateConnection] = [StateType.Idle, StateType.ReconnectAfterDelay],
        [StateType.Connecting] = [StateType.InitiateConnection],
        [StateType.Connected] = [StateType.Connecting],
        [StateType.InitiateCreateSession] = [StateType.Connected, StateType.CheckMaxSessionAttempts],
        [StateType.WaitingForSessionResponse] = [StateType.InitiateCreateSession],
        [StateType.SessionEstablished] = [StateType.WaitingForSessionResponse, StateType.Connected],
        [StateType.CheckMaxSessionAttempts] =
        [
            StateType.InitiateCreateSession,
            StateType.WaitingForSessionResponse,
            StateType.SessionEstablished,
        ],
        [StateType.DisconnectWithRetry] =
        [
            StateType.Connecting,
            StateType.Connected,
            StateType.CheckMaxSessionAttempts,
            StateType.WaitingForSessionResponse,
            StateType.SessionEstablished,
        ],
        [StateType.DisconnectWithoutRetry] =
        [
            StateType.InitiateConnection,
            StateType.Connecting,
            StateType.Connected,
            StateType.CheckMaxSessionAttempts,
            StateType.WaitingForSessionResponse,
            StateType.SessionEstablished,
            // A player who logs out while the device is offline stays logged out.
            StateType.ReconnectAfterDelay,
        ],
        [StateType.CheckMaxConnectionAttempts] =
        [
            StateType.InitiateConnection,
            StateType.Connecting,
            StateType.Connected,
            StateType.InitiateCreateSession,
            StateType.DisconnectWithRetry,
            StateType.WaitingForSessionResponse,
            StateType.SessionEstablished,
        ],
        [StateType.ReconnectAfterDelay] = [StateType.CheckMaxConnectionAttempts],
    };

    // What subscribers are to hear once the lock is released, so that they may call anything.
    private readonly ConcurrentQueue<Action> _notifications = [];

    private StateType _currentState = StateType.Idle;
    private Login? _login;

    // With it the last session was asked for.
    private Login? _asked;
    private int _sessionAttempts;

    private bool IsTransportInUse => _transport.State is State.Connecting or State.Connected;

    private void Locked(Action code, [CallerMemberName] string method = "") =>
        Locked(
            () =>
            {
                code();
                return true;
            },
            method
        );

    /// <returns>False when the client is disposed.</returns>
    private bool Locked(Func<bool> code, [CallerMemberName] string method = "")
    {
        if (!IsUsable(method))
            return false;
        try
        {
            lock (_transport.StateLock)
                return code();
        }
        finally
        {
            while (!_transport.StateLock.IsHeldByCurrentThread && _notifications.TryDequeue(out var notify))
                notify();
        }
    }

    private void OnTransportStateChanged(object? sender, StateChangeEventArgs e)
    {
        Locked(() => FollowTransport(e.State));
        EventsUtil.SafeInvoke(StateChanged, Log, sender, e);
    }

    private void FollowTransport(State state)
    {
        // Late news of a connection that another thread has given up may not touch the next one.
        if (state != _transport.State)
            return;
        if (state == State.Connecting)
            EnterConnecting();
        else if (state == State.Connected)
            EnterConnected();
        else if (state == State.Disconnected)
            EnterCheckMaxConnectionAttempts();
    }

    private bool Enter(StateType state)
    {
        if (!Predecessors[state].Contains(_currentState))
            return false;
        _currentState = state;
        return true;
    }

    private void EnterIdle()
    {
        if (!Enter(StateType.Idle))
            return;
        _login = null;
        FollowHeartBeat(null);
    }

    private void EnterInitiateConnection()
    {
        if (!Enter(StateType.InitiateConnection))
            return;
        FollowHeartBeat(null);
        _lastMessageReceived = Now;
        if (!_transport.Connect())
            EnterCheckMaxConnectionAttempts();
    }

    private void EnterConnecting()
    {
        if (Enter(StateType.Connecting))
            FollowHeartBeat(WatchSilence);
    }

    private void EnterConnected()
    {
        if (!Enter(StateType.Connected))
            return;
        _lastPingSent = Now;
        if (_login != null)
            EnterInitiateCreateSession();
        else
            ForgetFailedConnections();
    }

    private void EnterInitiateCreateSession()
    {
        if (!Enter(StateType.InitiateCreateSession))
            return;
        _asked = _login;
        var request = $"5 session access_token:{_login?.SessionToken} cid:{(int)_deviceInfo.ClientId}";
        if (SendHubletMessage(request).IsSuccessful)
            Enter(StateType.WaitingForSessionResponse);
        else
            EnterCheckMaxSessionAttempts(close: true);
    }

    private void EnterSessionEstablished(SessionEstablishedEventArgs session)
    {
        if (!Enter(StateType.SessionEstablished))
            return;
        // Not before: a server, or a hotspot, that accepts every connection and drops it would be called without pause.
        ForgetFailedConnections();
        _notifications.Enqueue(() => EventsUtil.SafeInvoke(SessionEstablished, Log, this, session));
    }

    private void EnterCheckMaxSessionAttempts(bool close)
    {
        if (!Enter(StateType.CheckMaxSessionAttempts))
            return;
        if (_sessionAttempts >= _settings.MaxReestablishSessionAttempts)
        {
            Fail(
                new HubletErrorEventArgs(
                    ErrorCode.CreateSessionMaxAttempsReached,
                    "Reached max number of attempts to create a session"
                )
            );
            return;
        }
        _sessionAttempts++;
        if (close)
            EnterDisconnectWithRetry();
        else
            EnterInitiateCreateSession();
    }

    private void Fail(HubletErrorEventArgs error)
    {
        _notifications.Enqueue(() => EventsUtil.SafeInvoke(EstablishingSessionFailed, Log, this, error));
        EnterDisconnectWithoutRetry();
    }

    private void EnterDisconnectWithoutRetry()
    {
        if (!Enter(StateType.DisconnectWithoutRetry))
            return;
        if (IsTransportInUse)
            _transport.Disconnect();
        EnterIdle();
    }

    private void EnterDisconnectWithRetry()
    {
        if (!Enter(StateType.DisconnectWithRetry))
            return;
        if (IsTransportInUse)
            _transport.Disconnect();
        EnterCheckMaxConnectionAttempts();
    }

    private void EnterCheckMaxConnectionAttempts()
    {
        if (!Enter(StateType.CheckMaxConnectionAttempts))
            return;
        if (
            _settings.MaxReconnectionAttempts != HubletSettings.UnlimitedRetryAttempts
            && _reconnectionAttempts >= _settings.MaxReconnectionAttempts
        )
        {
            Log.Info("Cannot establish connection with server in {0} attempts.", _reconnectionAttempts);
            EnterIdle();
            return;
        }
        Enter(StateType.ReconnectAfterDelay);
        PlanReconnection();
    }

    private void EnterDisposed()
    {
        _currentState = StateType.Disposed;
        FollowHeartBeat(null);
    }

    private sealed record Login(string AccessToken, string SessionToken);
}
