/*
 * Tells how TryAcquire ended; only the two Success values take a new hold.
 */
namespace Brisko.DLC;

public enum AcquireResult
{
    Success_RefCountIsOne = 0,
    Success_RefCountIsGreaterThanOne = 1,
    AlreadyAcquiredByThisBatchEntry = 2,
    AlreadyAcquiredWithADifferentHash = 3,
}
