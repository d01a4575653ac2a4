/*
 * Tells whether a periodic scheduler runs; Stopped is the default value.
 */
namespace Brisko.Core.Util;

public enum PeriodicJobSchedulerState
{
    Stopped = 0,
    Running = 1,
}
