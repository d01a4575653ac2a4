/*
 * Tells how TryRelease ended; only the two Success values mean that a count was lowered.
 */
namespace Brisko.DLC;

public enum ReleaseResult
{
    Success_RefCountIsZero = 0,
    Success_RefCountIsGreaterThanZero = 1,
    NotAcquired = 2,
    NotAcquiredByThisBatchEntry = 3,
    NotAcquiredWithThisHash = 4,
    ReleasedTooManyTimes = 5,
}
