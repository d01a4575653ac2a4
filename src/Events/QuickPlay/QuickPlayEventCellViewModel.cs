/*
 * Gives the event's card its end time and opens quick play under the source "5th_tab". Only a
 * click on the events tab is counted, with the card's index, or 0 when there is no card.
 */
namespace Lexaloo.Events;

/// <summary>Quick play on the events' tab.</summary>
public sealed class QuickPlayEventCellViewModel : EventCarouselSectionViewModel
{
    protected override long EndsAt => ModelRoot.QuickPlayEventsManager.EventEndsAt;

    protected override void Open()
    {
        if (IsOnEventsTab)
            QuickPlayEventsTaxonomy.TrackEventTabCellClick(Card?.SectionDataIndex ?? 0);
        ModelRoot
            .QuickPlayEventsUIManager.NavigateToQuickPlayEventsScreen("5th_tab")
            .DoNotAwait(Log<QuickPlayEventCellViewModel>.Instance);
    }
}
