using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Hublet;

/// <summary>
/// Hears at once what the back end has to tell the player: messages go to the handler of their service's name. A session
/// once established comes back by itself after each loss of the connection. Handlers belong to the main thread, where
/// they are called too; everything else may be called from any thread.
/// </summary>
public abstract class HubletClientBase : IDisposable
{
    public abstract event EventHandler<SessionEstablishedEventArgs>? SessionEstablished;

    /// <summary>The client has given up; only <see cref="EstablishSession"/> starts again.</summary>
    public abstract event EventHandler<HubletErrorEventArgs>? EstablishingSessionFailed;

    /// <summary>Raised for the changes of the connection, which has no session yet when it is there.</summary>
    public abstract event EventHandler<StateChangeEventArgs>? StateChanged;

    /// <summary>Raised for every line of the server before anybody has looked at it.</summary>
    public abstract event Action<string>? RawMessageReceived;

    /// <summary>Logs the player in, and again after each reconnection.</summary>
    /// <returns>Whether there is a connection or one is being made. The session itself takes longer.</returns>
    public abstract bool EstablishSession(string accessToken, Snid snid, string appId);

    /// <summary>Logs the player out.</summary>
    public abstract void Disconnect();

    /// <summary>Connects now instead of waiting for the next attempt.</summary>
    /// <returns>Whether an attempt is under way.</returns>
    public abstract bool Reconnect();

    /// <summary>Gives up a connection that seems broken and makes a new one.</summary>
    public abstract void ForceReconnect();

    public abstract bool IsConnected();

    public abstract bool IsAuthenticated();

    /// <summary>Sends one line, which comes without its end. Success means that it is on its way.</summary>
    public abstract Result<HubletErrorEventArgs> SendHubletMessage(string msg);

    /// <summary>The first handler of a name stays until it is removed.</summary>
    public abstract void SetHandler(string serviceName, Action<string> handler);

    public abstract void RemoveHandler(string serviceName);

    /// <summary>Offers the handler every line that the client itself doesn't know, until one returns true.</summary>
    public abstract void SetUnexpectedMessageHandler(string handlerName, Predicate<string> handler);

    public abstract void RemoveUnexpectedMessageHandler(string handlerName);

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected abstract void Dispose(bool disposing);
}
