/*
 * Carries a job that the batcher gave up to the handlers of OnJobDropped, together with the cause.
 */
namespace Brisko.Core.Util;

public sealed class JobDroppedEventArgs<TJob>(TJob job, JobDroppedCause cause, string? cancelReason = null) : EventArgs
{
    public TJob Job { get; } = job;

    public JobDroppedCause Cause { get; } = cause;

    /// <summary>Given with <see cref="JobDroppedCause.Canceled"/>.</summary>
    public string? CancelReason { get; } = cancelReason;
}
