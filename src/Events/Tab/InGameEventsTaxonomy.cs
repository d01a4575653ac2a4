namespace Lexaloo.Events;

/// <summary>Counts how often the events' tab is opened.</summary>
internal static class InGameEventsTaxonomy
{
    public static void TrackInGameEventsOpen(int badge) =>
        Counters.Count("flows", "navbar", "5th_tab", "viewed", badge > 0 ? "badged" : "none", value: badge);
}
