namespace Brisko.Core.Net;

/// <summary>Whether the device is online, as far as its requests tell.</summary>
public abstract class NetStatusBase : IDisposable
{
    public abstract event EventHandler? StatusChanged;

    /// <summary>False until a check or a request has succeeded.</summary>
    public abstract bool IsOnline { get; }

    /// <summary>Completes once the status is known; with false when it will never be.</summary>
    public abstract Task<bool> WaitForFirstCheck();

    public abstract void StartPeriodicCheck();

    /// <summary>A check under way still counts.</summary>
    public abstract void StopPeriodicCheck();

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected abstract void Dispose(bool disposing);
}
