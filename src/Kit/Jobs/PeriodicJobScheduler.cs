using Brisko.Core.ErrorHandling;
using Brisko.Core.QLogger;

namespace Brisko.Core.Util;

/// <summary>
/// Calls for periodic work on the heartbeat's thread. The interval counts from when the work was last called for: after a
/// long pause it is called for once.
/// </summary>
public sealed class PeriodicJobScheduler : IDisposable
{
    private readonly IHeartBeat heartBeat;
    private readonly PeriodicJobSchedulerSettings settings;
    private readonly TimeProvider time;
    private PeriodicJobSchedulerState state;
    private TimeSpan runReferenceTimestamp;
    private bool updating;
    private bool disposed;

    public PeriodicJobScheduler(IHeartBeat heartBeat, PeriodicJobSchedulerSettings settings, TimeProvider? time = null)
    {
        Preconditions.NotNull(heartBeat, "heartBeat");
        Preconditions.NotNull(settings, "settings");
        Preconditions.True(settings?.Interval > TimeSpan.Zero, "settings.Interval > TimeSpan.Zero");
        this.heartBeat = heartBeat;
        this.settings = settings!;
        this.time = time ?? TimeUtil.Clock;
    }

    public event EventHandler<PeriodicJobSchedulerUpdateEventArgs>? OnUpdate;

    public PeriodicJobSchedulerState State => IsUsable() ? state : PeriodicJobSchedulerState.Stopped;

    private TimeSpan Now => time.GetElapsedTime(0);

    /// <summary>Without a delay the first call comes with the next heartbeat.</summary>
    /// <returns>False when it runs already.</returns>
    public bool Start(TimeSpan? initialDelay = null)
    {
        if (!IsUsable() || state != PeriodicJobSchedulerState.Stopped)
            return false;
        runReferenceTimestamp = Now - settings.Interval + (initialDelay ?? TimeSpan.Zero);
        heartBeat.HeartBeat += Update;
        state = PeriodicJobSchedulerState.Running;
        return true;
    }

    /// <returns>False when it doesn't run.</returns>
    public bool Stop()
    {
        if (!IsUsable() || state != PeriodicJobSchedulerState.Running)
            return false;
        heartBeat.HeartBeat -= Update;
        state = PeriodicJobSchedulerState.Stopped;
        return true;
    }

    public void Dispose()
    {
        if (disposed)
            return;
        disposed = true;
        heartBeat.HeartBeat -= Update;
    }

    private bool IsUsable() => Preconditions.False(disposed, "disposed");

    private void Update()
    {
        // A handler may make the heart beat.
        if (!IsUsable() || updating || Now - runReferenceTimestamp < settings.Interval)
            return;
        updating = true;
        runReferenceTimestamp = Now;
        RaiseOnUpdate();
        updating = false;
    }

    private void RaiseOnUpdate()
    {
        foreach (var handler in Delegate.EnumerateInvocationList(OnUpdate))
        {
            try
            {
                handler(this, new PeriodicJobSchedulerUpdateEventArgs());
            }
            catch (Exception e)
            {
                Log<PeriodicJobScheduler>.Error(e, "RaiseOnUpdate() failed");
            }
        }
    }
}
