namespace Brisko.Plenk.Services.Hublet;

/// <summary>
/// Carries lines to a server and back, over one connection after another. May be called from any thread; tells its
/// owner on the thread of the kit's dispatcher.
/// </summary>
public abstract class TransportBase : IDisposable
{
    /// <summary>Raised for every change, which the transport may have left behind since.</summary>
    public abstract event EventHandler<StateChangeEventArgs>? StateChanged;

    public abstract event EventHandler<MessageEventArgs>? MessageReceived;

    /// <summary>Guards the transport's state. Its owner takes it for its own state too, so that both go together.</summary>
    public Lock StateLock { get; } = new();

    public abstract State State { get; }

    /// <returns>Whether an attempt was started.</returns>
    public abstract bool Connect();

    public abstract void Disconnect();

    /// <summary>Sends one line, which comes without its end. It is lost when the connection is.</summary>
    public abstract void Send(string msg);

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected abstract void Dispose(bool disposing);
}
