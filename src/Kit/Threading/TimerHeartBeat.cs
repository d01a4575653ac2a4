namespace Brisko.Core.Util;

/// <summary>Beats at once and then at a fixed interval, wherever its dispatcher runs work.</summary>
public sealed class TimerHeartBeat : IHeartBeat
{
    private readonly ManualHeartBeat beat = new();
    private readonly ITimer timer;

    public TimerHeartBeat(ThreadDispatcherBase threadDispatcher, TimeSpan delay, TimeProvider time)
    {
        Action pump = beat.Pump;
        timer = time.CreateTimer(_ => threadDispatcher.Invoke(pump), null, TimeSpan.Zero, delay);
    }

    public event Action? HeartBeat
    {
        add => beat.HeartBeat += value;
        remove => beat.HeartBeat -= value;
    }

    public void Dispose() => timer.Dispose();
}
