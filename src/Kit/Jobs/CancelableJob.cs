namespace Brisko.Core.Util;

/// <summary>A job that is about to leave and can still be held back.</summary>
public sealed class CancelableJob<TJob>(TJob job)
{
    public TJob Job { get; } = job;

    public bool IsCanceled { get; set; }

    public string? CancelReason { get; set; }
}
