/*
 * Holds the data of one event card and keeps it current: each carousel update swaps it for the
 * listed card with the same SectionName and notifies the view. A view is counted at the first
 * initialization and after each navigation, if the events tab is then the current route. A click
 * is counted, marked with the manager and then passed to Open, which derived classes supply
 * together with EndsAt.
 */
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Time;
using Lexaloo.Game;

namespace Lexaloo.Ui;

/// <summary>What the cards of events have in common. The template `common/EventCard` shows it.</summary>
public abstract class EventCarouselSectionViewModel : ViewModelBase, IEventSubscriber<DidNavigateEvent>
{
    public bool IsNew => Card?.IsNew == true;

    public bool IsEndingSoon => Card?.IsEndingSoon == true;

    /// <summary>
    /// An event that is over gives 0, not a negative number.
    /// </summary>
    public long TimeLeft => Math.Max(EndsAt - TimeUtils.ServerUnix(), 0);

    /// <summary>The same cards stand above the games too.</summary>
    protected static bool IsOnEventsTab =>
        ModelRoot.NavigationManager.CurrentRoute.Value?.RouteName == NavigationRoute.Events;

    protected EventCarouselSectionData? Card { get; private set; }

    /// <summary>In Unix seconds.</summary>
    protected abstract long EndsAt { get; }

    public void OnSectionClick()
    {
        if (Card is not { } card)
            return;
        // The count reports whether the card is new, so it goes out before the click is marked.
        CountClick(card);
        ModelRoot.EventCarouselManager.MarkEventCardAsClicked(card.SectionName);
        Open();
    }

    /// <summary>The tab is there before the player looks at it.</summary>
    public void OnEvent(DidNavigateEvent eventData) => LookWhetherSeen();

    protected virtual void CountClick(EventCarouselSectionData card) =>
        EventCarouselTaxonomy.TrackCellClick(card, IsOnEventsTab);

    /// <summary>The player looks at it on the events' tab.</summary>
    protected virtual void CountView(EventCarouselSectionData card) => EventCarouselTaxonomy.TrackCellView(card);

    /// <summary>Leads to the event.</summary>
    protected abstract void Open();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out EventCarouselSectionData card, out int _))
            return;
        Card = card;
        base.InitializeInternal(parent, data);
        Events.Add<EventCarouselUpdatedEvent>(FollowOnceArrived);
        NotifyEverything();
        // New data for a view model that is already initialized adds no further view.
        if (!IsInitialized)
            LookWhetherSeen();
        Events.Add<DidNavigateEvent>(this);
    }

    private void FollowOnceArrived() => OnceArrived(Follow);

    private void Follow()
    {
        // A card from the inbox keeps that mark and its own IsNew, and takes all else from the
        // list. If the list no longer has the card, the old data stays.
        if (
            ModelRoot.EventCarouselManager.CarouselSections.FirstOrDefault(card =>
                card.SectionName == Card?.SectionName
            ) is
            { } now
        )
            Card = Card!.IsInInbox ? now with { IsInInbox = true, IsNew = Card.IsNew } : now;
        NotifyEverything();
    }

    private void LookWhetherSeen()
    {
        if (IsOnEventsTab && Card is { } card)
            CountView(card);
    }
}
