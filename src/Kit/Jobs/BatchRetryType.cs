namespace Brisko.Core.Util;

/// <summary>What becomes of a batch that has run.</summary>
public enum BatchRetryType
{
    /// <summary>It is done with.</summary>
    None = 0,

    /// <summary>Its jobs are queued again, as often as the settings allow.</summary>
    CountedRetry = 1,

    /// <summary>Its jobs are queued again as if it had never run.</summary>
    UncountedRetry = 2,
}
