using Brisko.Core.Util;
using Brisko.ObservableFramework;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Hublet;
using Lexaloo.Common.Events;
using Lexaloo.Wire;
using Newtonsoft.Json;

namespace Lexaloo.Game;

/// <summary>The app's side of the real-time connection: whose it is, and what the app itself says there.</summary>
public sealed class HubletHelper : IDisposable
{
    private const string Version = "5";

    private readonly ServiceClientBase _serviceClient;
    private readonly HubletClientBase _hublet;
    private readonly HubletMessageHandlerLexaloo _messages;
    private readonly Observable<bool> _isConnectedAndLogin = new(false);

    /// <summary>Whose session was asked for. The first one makes itself, and until then there is none.</summary>
    private Pid? _player;

    private bool _hadLine;

    public HubletHelper(ServiceClientBase serviceClient, HubletClientBase hublet)
    {
        _serviceClient = serviceClient;
        _hublet = hublet;
        _messages = new HubletMessageHandlerLexaloo(hublet);
        hublet.SessionEstablished += OnChanged;
        hublet.EstablishingSessionFailed += OnChanged;
        hublet.StateChanged += OnChanged;
        serviceClient.Ready += OnSessionRenewed;
    }

    public IReadOnlyObservable<bool> IsConnectedAndLogin => _isConnectedAndLogin;

    public bool HasValidSession() => _hublet.IsConnected() && _hublet.IsAuthenticated();

    /// <summary>Follows another player who has logged in.</summary>
    public void EstablishNewSessionIfNecessary()
    {
        if (_serviceClient.Session is not { } session || session.PlayerId == _player)
            return;
        Leave();
        _player = session.PlayerId;
        Establish(session);
    }

    /// <summary>Nobody plays until the next login, so there is nobody to be told of anything.</summary>
    public void Leave()
    {
        _player = default(Pid);
        _hadLine = false;
        _hublet.Disconnect();
    }

    /// <summary>Asks to be told when these players come and go. Without a connection nobody is asked.</summary>
    public void SendFriendList(IReadOnlyCollection<Vrid> friends)
    {
        foreach (var some in friends.Chunk(FriendLine.MostFriends))
            Send($"friendlist add:{string.Join(',', some)}");
    }

    public void SendOchatUserTypingMessage(long toUid, HubletIChatUserTypingResponse typing) =>
        Send($"ochat to:{toUid} msg:{JsonConvert.SerializeObject(typing)}");

    public void Dispose()
    {
        _messages.Dispose();
        _hublet.SessionEstablished -= OnChanged;
        _hublet.EstablishingSessionFailed -= OnChanged;
        _hublet.StateChanged -= OnChanged;
        _serviceClient.Ready -= OnSessionRenewed;
    }

    private void Send(string line)
    {
        if (_hublet.IsConnected())
            _hublet.SendHubletMessage($"{Version} {line}");
    }

    /// <summary>
    /// A token runs out while the game stays open. The connection needs the next one at once if it was refused, else when it
    /// breaks.
    /// </summary>
    private void OnSessionRenewed(object? sender, EventArgs e)
    {
        if (_serviceClient.Session is not { } session)
            return;
        if (_player is null)
            _player = session.PlayerId;
        else if (session.PlayerId == _player)
            Establish(session);
    }

    private void Establish(ServiceSession session)
    {
        if (session.Token is { } token)
            _hublet.EstablishSession(token, session.Snid, _serviceClient.Settings.BriskoAppId);
    }

    private void OnChanged(object? sender, EventArgs e)
    {
        var wasThere = _isConnectedAndLogin.Value;
        _isConnectedAndLogin.Value = HasValidSession();
        if (wasThere || !_isConnectedAndLogin.Value)
            return;
        GameEventBus.Instance.Dispatch(LineReturnedEvent.Instance);
        // Whoever has just come in has asked for all of it.
        if (_hadLine)
            GameEventBus.Instance.Dispatch(new ChangedElsewhereEvent(null));
        _hadLine = true;
    }
}
