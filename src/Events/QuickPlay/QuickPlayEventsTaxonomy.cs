namespace Lexaloo.Events;

/// <summary>Counts what players do around quick play.</summary>
internal static class QuickPlayEventsTaxonomy
{
    public static void Track(
        string place,
        string? what,
        string? action = null,
        string? result = null,
        string? genus = null
    ) => Counters.Count("quick_play_events", place, what, action, result, genus);
}
