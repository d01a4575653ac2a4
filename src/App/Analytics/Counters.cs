namespace Lexaloo.App;

/// <summary>Counts for code that is no manager. Without a running app nothing is counted.</summary>
public static class Counters
{
    /// <inheritdoc cref="IAnalyticsManager.LogCounterEvent"/>
    public static void Count(
        string counter,
        string? kingdom = null,
        string? phylum = null,
        string? clazz = null,
        string? family = null,
        string? genus = null,
        long? value = null,
        string? attribute = null
    ) =>
        ModelRoot
            .Instance?.Find<IAnalyticsManager>()
            ?.LogCounterEvent(counter, value, kingdom, phylum, clazz, family, genus, attribute);
}
