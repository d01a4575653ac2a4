using Lexaloo.App;
using Lexaloo.Common.Enumerations;
using Lexaloo.Game;

namespace Lexaloo.Ui;

/// <summary>Counts what players make of the events' cards.</summary>
internal static class EventCarouselTaxonomy
{
    public static void TrackCellClick(EventCarouselSectionData card) =>
        Counters.Count(
            "5th_tab",
            card.SectionName.GetEnumStringValue(),
            clazz: "clicked",
            family: card.IsNew ? "badged" : "none",
            value: card.SectionDataIndex + 1
        );
}
