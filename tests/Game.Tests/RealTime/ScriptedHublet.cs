/*
 * Plays the server side of a real-time connection for tests. The test calls LetIn to open the
 * session and Say to deliver a line, while logins, messages and disconnects from the app land in
 * Said in the order they were made. The app registers its handlers here, and Say picks among them.
 */
using Brisko.Core.Util;
using Brisko.Plenk.Services.Hublet;

namespace Lexaloo.Tests.Game;

/// <summary>A real-time connection whose server is the test.</summary>
public sealed class ScriptedHublet : HubletClientBase
{
    /// <summary>
    /// Keyed by service name. Add throws on a name already present, so a service must be removed
    /// before it is set again.
    /// </summary>
    private readonly Dictionary<string, Action<string>> _handlers = [];
    private Predicate<string>? _unexpected;
    private bool _isConnected;

    public override event EventHandler<SessionEstablishedEventArgs>? SessionEstablished;
    public override event EventHandler<HubletErrorEventArgs>? EstablishingSessionFailed
    {
        add { }
        remove { }
    }
    public override event EventHandler<StateChangeEventArgs>? StateChanged
    {
        add { }
        remove { }
    }
    public override event Action<string>? RawMessageReceived;

    /// <summary>What the app said.</summary>
    public List<string> Said { get; } = [];

    /// <summary>
    /// The flag goes up before the event, so a subscriber that asks IsConnected already gets true.
    /// </summary>
    public void LetIn(Pid player)
    {
        _isConnected = true;
        SessionEstablished?.Invoke(this, new SessionEstablishedEventArgs(7, player, false));
    }

    /// <summary>
    /// Raw listeners hear the line first. An "ipub " line then goes to the handler registered for
    /// its type field, or nowhere if there is none; other lines reach the unexpected-message
    /// handler, whose verdict is ignored.
    /// </summary>
    public void Say(string line)
    {
        RawMessageReceived?.Invoke(line);
        if (line.StartsWith("ipub "))
        {
            var fields = new LineFields(line, 4);
            if (_handlers.TryGetValue(fields.Next(" type:"), out var handler))
                handler(fields.Last(" msg:"));
        }
        else
            _unexpected?.Invoke(line);
    }

    /// <summary>
    /// Returning true opens nothing: the session starts when the test calls LetIn.
    /// </summary>
    public override bool EstablishSession(string accessToken, Snid snid, string appId)
    {
        Said.Add($"login {accessToken}");
        return true;
    }

    public override void Disconnect() => Said.Add("bye");

    public override bool Reconnect() => true;

    public override void ForceReconnect() { }

    public override bool IsConnected() => _isConnected;

    public override bool IsAuthenticated() => _isConnected;

    public override Result<HubletErrorEventArgs> SendHubletMessage(string msg)
    {
        Said.Add(msg);
        return Result<HubletErrorEventArgs>.Success();
    }

    public override void SetHandler(string serviceName, Action<string> handler) => _handlers.Add(serviceName, handler);

    public override void RemoveHandler(string serviceName) => _handlers.Remove(serviceName);

    /// <summary>
    /// There is one slot whatever the handlerName, so a later handler replaces the earlier one.
    /// </summary>
    public override void SetUnexpectedMessageHandler(string handlerName, Predicate<string> handler) =>
        _unexpected = handler;

    public override void RemoveUnexpectedMessageHandler(string handlerName) => _unexpected = null;

    protected override void Dispose(bool disposing) { }
}
