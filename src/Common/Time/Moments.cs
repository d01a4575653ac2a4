using Brisko.ObservableFramework;
using Brisko.Schedulers;

namespace Lexaloo.Common.Time;

/// <summary>
/// Time as a source of derived values. One that asks whether a moment has come, and names this among its sources, is
/// computed anew when it does, and when the clock was set.
/// </summary>
/// <remarks>Moments are told by the server's clock.</remarks>
public sealed class Moments : INotifyOnChanged, IDisposable
{
    private readonly Scheduler _scheduler;
    private readonly Alarm _next;
    private bool _isDisposed;

    public Moments(Scheduler scheduler)
    {
        (_scheduler, _next) = (scheduler, new Alarm(scheduler));
        TimeUtils.ClientServerOffsetMS.Changed += HandleClockSet;
    }

    public event EventHandler<EventArgs?>? Changed;

    public bool HasCome(long serverUnix) =>
        HasComeMS(serverUnix > long.MaxValue / 1000 ? long.MaxValue : serverUnix * 1000);

    public bool HasComeMS(long serverUnixMS)
    {
        var now = TimeUtils.ServerUnixMS();
        if (serverUnixMS <= now)
            return true;
        // No time span holds what never comes.
        var wait = TimeSpan.FromMilliseconds(Math.Min(serverUnixMS - now, TimeUtils.YearInMillis));
        if (!_isDisposed && !(_next.Time <= _scheduler.Elapsed + wait))
            _next.Set(wait, Tell);
        return false;
    }

    /// <summary>Tells when a countdown reads differently: after each minute, and in the last one after each second.</summary>
    public void FollowCountdown(long secondsLeft) =>
        HasCome(
            TimeUtils.ServerUnix()
                + (secondsLeft > TimeUtils.MinuteInSeconds ? secondsLeft % TimeUtils.MinuteInSeconds + 1 : 1)
        );

    public void Dispose()
    {
        _isDisposed = true;
        TimeUtils.ClientServerOffsetMS.Changed -= HandleClockSet;
        _next.Cancel();
    }

    private void Tell() => Changed?.Invoke(this, EventArgs.Empty);

    private void HandleClockSet(object? sender, EventArgs? e)
    {
        _next.Cancel();
        Tell();
    }
}
