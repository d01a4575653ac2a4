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

    private static readonly LoggerBase log = Log<HubletClientv2>.Instance;
    private static readonly ConcurrentDictionary<string, bool> versionsTracked = [];

    private readonly TransportBase transport;
    private readonly HubletSettings settings;
    private readonly DeviceInfoBase deviceInfo;
    private readonly IHeartBeat? heartBeat;
    private readonly TimeProvider time;
    private readonly IDnsResolver dnsResolver;
    private volatile bool disposed;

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
        this.transport = transport;
        this.settings = settings;
        this.deviceInfo = deviceInfo;
        this.time = time ?? TimeUtil.Clock;
        this.dnsResolver = dnsResolver ?? new DnsResolver();
        heartBeat = threadDispatcher.GenerateHeartBeat();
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
            login = new Login(accessToken, FormattableString.Invariant($"nat|{(int)snid}|{appId}|{accessToken}"));
            if (currentState == StateType.Idle)
                EnterInitiateConnection();
            else if (currentState == StateType.Connected)
                EnterInitiateCreateSession();
            return currentState == StateType.ReconnectAfterDelay || IsTransportInUse;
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
            if (currentState is StateType.Idle or StateType.ReconnectAfterDelay)
                EnterInitiateConnection();
            else
                EnterDisconnectWithRetry();
        });

    public override bool IsConnected() => !disposed && transport.State == State.Connected;

    public override bool IsAuthenticated() => Locked(() => currentState == StateType.SessionEstablished);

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

        transport.Send(msg);
        return Result<HubletErrorEventArgs>.Success();
    }

    /// <summary>Counts each version once in the life of the process.</summary>
    internal static void LogVersion(TrackServiceBase trackService, string version)
    {
        if (!versionsTracked.TryAdd(version, true))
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
        if (disposed)
            return;
        Locked(EnterDisposed);
        disposed = true;
        handlers.Clear();
        unexpectedMessageHandlers.Clear();
        heartBeat?.Dispose();
        transport.StateChanged -= OnTransportStateChanged;
        transport.MessageReceived -= OnMessageReceived;
        transport.Dispose();
    }

    private bool IsUsable(string method) =>
        Preconditions.False(disposed, "HubletClient object is disposed. {0}:\"{1}\"", "Method", method);

    private PreconditionsResult IsTransport(State expected)
    {
        var state = transport.State;
        return Preconditions.True(
            state == expected,
            "Transport's state was \"{0}\" but expected \"{1}\"",
            state,
            expected
        );
    }
}
