/*
 * Puts a real client, a server on a local socket and a manual clock together for the tests of the
 * connection. A test calls Login, Accept and Confirm in this order, or Establish for all three,
 * and then talks through the returned peer. Whatever waits does so by running the client's main
 * thread, and the client's events are collected in Happened and counted in Ends.
 */
using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Hublet;

namespace Lexaloo.Tests.Services;

/// <summary>A real-time client on its main thread, with a clock that the test turns and a server on a real socket.</summary>
public sealed class HubletFixture : IDisposable
{
    public const string Token = "t0p-s3cret";

    private readonly List<string> _happened = [];

    public HubletFixture(Action<HubletSettings.Builder>? change = null)
    {
        // The properties below are initialized before this body runs, so the server's port is
        // already known. Without jitter the delays are exact, which tests that stop 0.1 s short of
        // them need. The caller's change comes last and can override these values.
        var settings = new HubletSettings.Builder
        {
            Host = "127.0.0.1",
            Port = Server.Port,
            JitterStrategy = null,
        };
        change?.Invoke(settings);
        Client = new HubletClientv2(
            new TransportTcp(new TcpTransportFactory(new()), Main, settings.Build()!),
            Main,
            settings.Build()!,
            new DeviceInfoDefault(),
            new SilentTrackService(),
            Time
        );
        Client.StateChanged += (_, e) => _happened.Add($"{e.State}");
        // A failed attempt counts as an end just like a lost connection, because both lead to
        // Disconnected. The number is never reset.
        Client.StateChanged += (_, e) => Ends += e.State == State.Disconnected ? 1 : 0;
        Client.SessionEstablished += (_, e) => _happened.Add($"session of {e.PlayerId}");
        Client.EstablishingSessionFailed += (_, e) => _happened.Add($"failed: {e}");
    }

    public MainThread Main { get; } = new();

    public ManualTime Time { get; } = new();

    public HubletServer Server { get; } = new();

    public HubletClientBase Client { get; }

    public int Ends { get; private set; }

    /// <summary>What the client has told since this was last asked.</summary>
    public string[] Happened
    {
        get
        {
            // Copied before the list is cleared, so the caller's array stays filled.
            var news = _happened.ToArray();
            _happened.Clear();
            return news;
        }
    }

    public bool Login() => Client.EstablishSession(Token, Snid.IrvoGameAccount, "app7");

    public HubletServer.Peer Accept()
    {
        HubletServer.Peer? peer = null;
        // The condition runs many times, and ??= keeps a peer once it has been found. The server
        // may have accepted before the client knows that it is connected, so both are awaited.
        Main.RunUntil(() => (peer ??= Server.NextPeer()) != null && Client.IsConnected());
        return peer!;
    }

    public string Hear(HubletServer.Peer peer)
    {
        string? line = null;
        Main.RunUntil(() => (line = peer.NextLine()) != null);
        return line!;
    }

    /// <summary>Logs in up to the established session.</summary>
    public HubletServer.Peer Establish()
    {
        Login();
        return Confirm(Accept());
    }

    public HubletServer.Peer Confirm(HubletServer.Peer peer)
    {
        // Takes the login line off the peer, so that the next Hear gets what the client says after
        // it, such as a ping.
        Hear(peer);
        peer.Send("session gid:7 uid:42 prior_sessions_closed:0\n");
        Main.RunUntil(Client.IsAuthenticated);
        return peer;
    }

    /// <summary>Runs until so many connections have ended or failed since the beginning.</summary>
    public void WaitForEnds(int count) => Main.RunUntil(() => Ends >= count);

    /// <summary>
    /// Turns the clock in one jump and runs a single frame. What the sockets bring later needs a
    /// further wait.
    /// </summary>
    public void Wait(double seconds)
    {
        Time.Advance(TimeSpan.FromSeconds(seconds));
        Main.RunFrame();
    }

    public void Dispose()
    {
        // The client goes first, so that the server's end can't set it reconnecting.
        Client.Dispose();
        Server.Dispose();
    }
}
