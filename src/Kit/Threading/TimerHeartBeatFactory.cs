namespace Brisko.Core.Util;

/// <summary>Makes heartbeats that follow the given clock, the kit's when there is none.</summary>
public sealed class TimerHeartBeatFactory(TimeProvider? time = null) : IHeartBeatFactory
{
    /// <summary>How often the heartbeats beat that dispatchers generate from a timer.</summary>
    public static readonly TimeSpan DispatcherInterval = TimeSpan.FromMilliseconds(100);

    public IHeartBeat CreateTimerHeartBeat(ThreadDispatcherBase threadDispatcher, TimeSpan delay) =>
        new TimerHeartBeat(threadDispatcher, delay, time ?? TimeUtil.Clock);
}
