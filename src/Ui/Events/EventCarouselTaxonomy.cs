using Lexaloo.App;
using Lexaloo.Common.Enumerations;
using Lexaloo.Game;

namespace Lexaloo.Ui;

/// <summary>Counts what players make of the events' cards.</summary>
public static class EventCarouselTaxonomy
{
    /// <param name="before">None for the card that shows first.</param>
    public static void TrackCardChanged(string? before, string card, IEnumerable<EventCarouselSectionData> cards) =>
        Counters.Count(
            "flows",
            "event_carousel",
            before is null ? card : $"{card}_{before}",
            before is null ? "view_auto" : "view_manual",
            genus: string.Join('_', cards.Select(static one => one.SectionName))
        );

    public static void TrackCellClick(EventCarouselSectionData card) =>
        Counters.Count(
            "5th_tab",
            card.SectionName.GetEnumStringValue(),
            clazz: "clicked",
            family: card.IsNew ? "badged" : "none",
            value: card.SectionDataIndex + 1
        );
}
