/*
 * Turns what players do with event cards into calls of Counters.Count. Clicks and views on the
 * events tab go out in a short form under "5th_tab"; clicks elsewhere and changes of the card go
 * under "flows" and "event_carousel". A card that follows another is reported as "view_manual"
 * with both names joined, the first one as "view_auto".
 */
using Lexaloo.App;
using Lexaloo.Common.Enumerations;
using Lexaloo.Game;

namespace Lexaloo.Ui;

/// <summary>Counts what players make of the events' cards.</summary>
public static class EventCarouselTaxonomy
{
    /// <param name="before">None for the card that shows first.</param>
    public static void TrackCardChanged(
        string? before,
        string card,
        IReadOnlyCollection<EventCarouselSectionData> cards
    ) =>
        Counters.Count(
            "flows",
            "event_carousel",
            before is null ? card : $"{card}_{before}",
            before is null ? "view_auto" : "view_manual",
            genus: string.Join('_', cards.Select(static one => one.SectionName)),
            attribute: string.Join('_', cards.Select(static one => one.ChallengeId).OfType<string>())
        );

    /// <summary>On the events' tab.</summary>
    public static void TrackCellView(EventCarouselSectionData card) => TrackOnTab(card, "viewed");

    /// <param name="isOnTab">On the events' tab, and not above the games.</param>
    public static void TrackCellClick(EventCarouselSectionData card, bool isOnTab)
    {
        // Places are counted from 1, so index 0 is sent as 1. Without a list the sum is null and
        // its text empty.
        var list = ModelRoot.Instance?.Find<IGamesListManager>();
        if (isOnTab)
            TrackOnTab(card, "clicked");
        else
            Counters.Count(
                "flows",
                "event_carousel",
                $"{card.SectionName}",
                "click",
                card.ChallengeId,
                StateOf(card),
                card.SectionDataIndex + 1,
                $"{list?.GetIndexOfSectionType(GamesListSectionType.EventCarousel) + 1}"
            );
    }

    /// <summary>
    /// The name comes from GetEnumStringValue here, while the other counts format SectionName
    /// itself, so one card can appear under two spellings.
    /// </summary>
    private static void TrackOnTab(EventCarouselSectionData card, string what) =>
        Counters.Count(
            "5th_tab",
            card.SectionName.GetEnumStringValue(),
            clazz: what,
            family: card.IsNew ? "badged" : "none",
            value: card.SectionDataIndex + 1
        );

    /// <summary>
    /// New comes before Expiring: a card that is both counts as "New".
    /// </summary>
    public static string StateOf(EventCarouselSectionData card) =>
        card.IsNew ? "New"
        : card.IsEndingSoon ? "Expiring"
        : "Default";
}
