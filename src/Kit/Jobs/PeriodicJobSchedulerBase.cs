namespace Brisko.Core.Util;

/// <summary>Calls for work again and again while it runs.</summary>
public abstract class PeriodicJobSchedulerBase : IDisposable
{
    public abstract event EventHandler<PeriodicJobSchedulerUpdateEventArgs>? OnUpdate;

    public abstract PeriodicJobSchedulerState State { get; }

    /// <summary>Without a delay the first call comes at once.</summary>
    /// <returns>False when it runs already.</returns>
    public abstract bool Start(TimeSpan? initialDelay = null);

    /// <returns>False when it doesn't run.</returns>
    public abstract bool Stop();

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected abstract void Dispose(bool disposing);
}
