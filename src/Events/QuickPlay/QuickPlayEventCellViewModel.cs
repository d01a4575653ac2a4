namespace Lexaloo.Events;

/// <summary>Quick play on the events' tab.</summary>
public sealed class QuickPlayEventCellViewModel : EventCarouselSectionViewModel
{
    protected override long EndsAt => ModelRoot.QuickPlayEventsManager.EventEndsAt;

    protected override void Open() =>
        ModelRoot
            .QuickPlayEventsUIManager.NavigateToQuickPlayEventsScreen("5th_tab")
            .DoNotAwait(Log<QuickPlayEventCellViewModel>.Instance);
}
