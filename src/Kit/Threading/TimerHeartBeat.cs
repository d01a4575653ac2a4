namespace Brisko.Core.Util;

/// <summary>Beats at once and then at a fixed interval, wherever its dispatcher runs work.</summary>
public sealed class TimerHeartBeat : IHeartBeat
{
    private readonly ManualHeartBeat _beat = new();
    private readonly ITimer _timer;

    public TimerHeartBeat(ThreadDispatcherBase threadDispatcher, TimeSpan delay, TimeProvider time)
    {
        Action pump = _beat.Pump;
        _timer = time.CreateTimer(_ => threadDispatcher.Invoke(pump), null, TimeSpan.Zero, delay);
    }

    public event Action? HeartBeat
    {
        add => _beat.HeartBeat += value;
        remove => _beat.HeartBeat -= value;
    }

    public void Dispose() => _timer.Dispose();
}
