namespace Brisko.Ads.Engine;

/// <summary>What has started.</summary>
/// <param name="NetworkDict">Those that bring ads, and how each has started.</param>
/// <param name="ExvoAssignments">The experiments with ads, as "name:variant;name:variant".</param>
public sealed record DravInitializedResult(
    string Mediator,
    TimeSpan InitializationDuration,
    IReadOnlyDictionary<string, string> NetworkDict,
    string ExvoAssignments
);
