/*
 * Tells OnJobDropped handlers why the batcher gave up a job.
 */
namespace Brisko.Core.Util;

public enum JobDroppedCause
{
    QueueSizeExceeded = 0,
    MaxRetriesReached = 1,
    Canceled = 2,
}
