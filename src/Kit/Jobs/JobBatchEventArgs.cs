/*
 * Shows OnBeforeBatch handlers the jobs, which they cancel through IsCanceled.
 */
namespace Brisko.Core.Util;

public sealed class JobBatchEventArgs<TJob>(IReadOnlyList<CancelableJob<TJob>> jobs) : EventArgs
{
    public IReadOnlyList<CancelableJob<TJob>> Jobs { get; } = jobs;
}
