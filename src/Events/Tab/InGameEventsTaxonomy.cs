namespace Lexaloo.Events;

/// <summary>Counts how often the events' tab is opened, and what there is each day.</summary>
internal static class InGameEventsTaxonomy
{
    public static void TrackInGameEventsOpen(int badge) =>
        Counters.Count("flows", "navbar", "5th_tab", "viewed", badge > 0 ? "badged" : "none", value: badge);

    public static void TrackGameModeSectionViewed(IEnumerable<GameModeCardData> cards) =>
        Counters.Count(
            "flows",
            "game_modes",
            clazz: "viewed",
            genus: string.Join('_', cards.Select(static card => card.CardType))
        );
}
