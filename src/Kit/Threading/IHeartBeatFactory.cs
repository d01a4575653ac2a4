/*
 * Lets dispatchers take their timer heartbeats from a replaceable source.
 */
namespace Brisko.Core.Util;

public interface IHeartBeatFactory
{
    IHeartBeat CreateTimerHeartBeat(ThreadDispatcherBase threadDispatcher, TimeSpan delay);
}
