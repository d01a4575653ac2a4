using System.Collections.Concurrent;
using Brisko.Core.ErrorHandling;
using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Track;

namespace Brisko.Plenk.Services.Hublet;

/// <summary>A state machine under the lock of its transport, which it owns.</summary>
public sealed partial class HubletClientv2 : HubletClientBase
{
    private const string Version = "2.0.0";

    private static readonly LoggerBase Log = Log<HubletClientv2>.Instance;
    private static readonly ConcurrentDictionary<string, bool> VersionsTracked = [];

    private readonly TransportBase _transport;
    private readonly HubletSettings _settings;
    private readonly DeviceInfoBase _deviceInfo;
    private readonly IHeartBeat? _heartBeat;
    private readonly TimeProvider _time;
    private readonly IDnsResolver _dnsResolver;
    private volatile bool _disposed;

    public HubletClientv2(
        TransportBase transport,
        ThreadDispatcherBase threadDispatcher,
        HubletSettings settings,
        DeviceInfoBase deviceInfo,
        TrackServiceBase trackService,
        TimeProvider? time = null,
        IDnsResolver? dnsResolver = null
    )
    {
        _transport = transport;
        _settings = settings;
        _deviceInfo = deviceInfo;
        _time = time ?? TimeUtil.Clock;
        _dnsResolver = dnsResolver ?? new DnsResolver();
        _heartBeat = threadDispatcher.GenerateHeartBeat();
        transport.StateChanged += OnTransportStateChanged;
        transport.MessageReceived += OnMessageReceived;
        LogVersion(trackService, Version);
    }

    public override event EventHandler<SessionEstablishedEventArgs>? SessionEstablished;

    public override event EventHandler<HubletErrorEventArgs>? EstablishingSessionFailed;

    public override event EventHandler<StateChangeEventArgs>? StateChanged;

    public override event Action<string>? RawMessageReceived;

    public override bool EstablishSession(string accessToken, Snid snid, string appId) =>
        Preconditions.NotNullOrEmpty(accessToken, "accessToken")
        && Preconditions.NotNullOrEmpty(appId, "appId")
        && Locked(() =>
        {
            _login = new Login(accessToken, FormattableString.Invariant($"nat|{(int)snid}|{appId}|{accessToken}"));
            if (_currentState == StateType.Idle)
                EnterInitiateConnection();
            else if (_currentState == StateType.Connected)
                EnterInitiateCreateSession();
            return _currentState == StateType.ReconnectAfterDelay || IsTransportInUse;
        });

    public override void Disconnect() => Locked(EnterDisconnectWithoutRetry);

    public override bool Reconnect() =>
        Locked(() =>
        {
            if (!IsTransport(State.Disconnected))
                return false;
            EnterInitiateConnection();
            return IsTransportInUse;
        });

    public override void ForceReconnect() =>
        Locked(() =>
        {
            if (_currentState is StateType.Idle or StateType.ReconnectAfterDelay)
                EnterInitiateConnection();
            else
                EnterDisconnectWithRetry();
        });

    public override bool IsConnected() => !_disposed && _transport.State == State.Connected;

    public override bool IsAuthenticated() => Locked(() => _currentState == StateType.SessionEstablished);

    public override Result<HubletErrorEventArgs> SendHubletMessage(string msg)
    {
        if (!IsUsable("SendRequest"))
            return Result<HubletErrorEventArgs>.Error(
                new HubletErrorEventArgs(ErrorCode.ClientDisposed, "Hublet client has been disposed"),
                "HubletClient is disposed"
            );
        if (IsTransport(State.Connected) is { ErrorMessage: { } message })
            return Result<HubletErrorEventArgs>.Error(
                new HubletErrorEventArgs(ErrorCode.TransportStateIncorrect, "Invalid transport state"),
                message
            );

        _transport.Send(msg);
        return Result<HubletErrorEventArgs>.Success();
    }

    /// <summary>Counts each version once in the life of the process.</summary>
    internal static void LogVersion(TrackServiceBase trackService, string version)
    {
        if (!VersionsTracked.TryAdd(version, true))
            return;
        var data = new Dictionary<string, object?>
        {
            ["clientDeviceTs"] = TimeUtil.CurrentTimestamp(),
            ["counter"] = "hublet_client_version",
            ["kingdom"] = version,
        };
        trackService.LogEvent(new TrackEvent("count.hublet_client_version", "1.0.0", data));
    }

    protected override void Dispose(bool disposing)
    {
        if (_disposed)
            return;
        Locked(EnterDisposed);
        _disposed = true;
        _handlers.Clear();
        _unexpectedMessageHandlers.Clear();
        _heartBeat?.Dispose();
        _transport.StateChanged -= OnTransportStateChanged;
        _transport.MessageReceived -= OnMessageReceived;
        _transport.Dispose();
    }

    private bool IsUsable(string method) =>
        Preconditions.False(_disposed, "HubletClient object is disposed. {0}:\"{1}\"", "Method", method);

    private PreconditionsResult IsTransport(State expected)
    {
        var state = _transport.State;
        return Preconditions.True(
            state == expected,
            "Transport's state was \"{0}\" but expected \"{1}\"",
            state,
            expected
        );
    }
}
