using Brisko.Core.ErrorHandling;
using Brisko.Core.QLogger;

namespace Brisko.Core.Util;

/// <summary>
/// Calls for periodic work on the heartbeat's thread. The interval counts from when the work was last called for: after a
/// long pause it is called for once.
/// </summary>
public sealed class PeriodicJobScheduler : PeriodicJobSchedulerBase
{
    private readonly IHeartBeat _heartBeat;
    private readonly PeriodicJobSchedulerSettings _settings;
    private readonly TimeProvider _time;
    private PeriodicJobSchedulerState _state;
    private TimeSpan _runReferenceTimestamp;
    private bool _updating;
    private bool _disposed;

    public PeriodicJobScheduler(IHeartBeat heartBeat, PeriodicJobSchedulerSettings settings, TimeProvider? time = null)
    {
        Preconditions.NotNull(heartBeat, "heartBeat");
        Preconditions.NotNull(settings, "settings");
        Preconditions.True(settings?.Interval > TimeSpan.Zero, "settings.Interval > TimeSpan.Zero");
        _heartBeat = heartBeat;
        _settings = settings!;
        _time = time ?? TimeUtil.Clock;
    }

    public override event EventHandler<PeriodicJobSchedulerUpdateEventArgs>? OnUpdate;

    public override PeriodicJobSchedulerState State => IsUsable() ? _state : PeriodicJobSchedulerState.Stopped;

    private TimeSpan Now => _time.GetElapsedTime(0);

    /// <summary>Without a delay the first call comes with the next heartbeat.</summary>
    /// <returns>False when it runs already.</returns>
    public override bool Start(TimeSpan? initialDelay = null)
    {
        if (!IsUsable() || _state != PeriodicJobSchedulerState.Stopped)
            return false;
        _runReferenceTimestamp = Now - _settings.Interval + (initialDelay ?? TimeSpan.Zero);
        _heartBeat.HeartBeat += Update;
        _state = PeriodicJobSchedulerState.Running;
        return true;
    }

    /// <returns>False when it doesn't run.</returns>
    public override bool Stop()
    {
        if (!IsUsable() || _state != PeriodicJobSchedulerState.Running)
            return false;
        _heartBeat.HeartBeat -= Update;
        _state = PeriodicJobSchedulerState.Stopped;
        return true;
    }

    protected override void Dispose(bool disposing)
    {
        if (_disposed)
            return;
        _disposed = true;
        _heartBeat.HeartBeat -= Update;
    }

    private bool IsUsable() => Preconditions.False(_disposed, "disposed");

    private void Update()
    {
        // A handler may make the heart beat.
        if (!IsUsable() || _updating || Now - _runReferenceTimestamp < _settings.Interval)
            return;
        _updating = true;
        _runReferenceTimestamp = Now;
        RaiseOnUpdate();
        _updating = false;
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
