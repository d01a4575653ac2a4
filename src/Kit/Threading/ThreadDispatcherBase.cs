namespace Brisko.Core.Util;

/// <summary>Runs work on a chosen thread. An action's exception is logged and goes no further.</summary>
public abstract class ThreadDispatcherBase : IDisposable
{
    public bool IsDisposed { get; protected set; }

    public abstract void Invoke(Action action);

    /// <returns>A beat on the dispatcher's thread; null once the dispatcher is disposed.</returns>
    public abstract IHeartBeat? GenerateHeartBeat();

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected abstract void Dispose(bool disposing);
}
