/*
 * Shows the inbox either as two tabs, messages and featured, or as a single list of everything, as
 * InboxScreenUIManager decides. The lists and badge numbers are read from that manager each time,
 * and its events make the screen read them again. Cards are marked as seen when the player leaves
 * them, by changing the tab or closing the screen, so they keep their new look while he is on
 * them. Message cards ask IsFirstLookAt, which counts a view once for each opening.
 */
namespace Lexaloo.People;

/// <summary>Messages, and what features offer now. What was shown is seen once the player goes on.</summary>
public sealed class UIScreenInboxViewModel : DialogViewModelBase
{
    private readonly HashSet<string> _shown = [];

    public TabbedInboxScreenTab SelectedTab { get; private set; } = TabbedInboxScreenTab.Messages;

    /// <summary>The word of the day stands above the messages, and in one list all that features offer too.</summary>
    public IReadOnlyList<object> CardsToRender =>
        [
            .. ModelRoot.WotdManager.IncludeInFeatureCarousel ? (object[])[new WotdFeaturedInboxCard()] : [],
            .. HasTabs ? [] : Manager.EventCarouselSectionsToRender,
            .. HasTabs ? [] : FeaturedSectionsToRender,
            .. Manager.SortedMessages,
        ];

    public bool HasTabs => !Manager.IsSingleList;

    public IReadOnlyList<FeatureCarouselSectionData> FeaturedSectionsToRender => Manager.FeaturedSectionsToRender;

    public bool ShowsMessages => SelectedTab == TabbedInboxScreenTab.Messages;

    public bool ShowsFeatured => !ShowsMessages;

    /// <summary>
    /// The word of the day is a card as well, so the messages tab isn't empty while it shows, even
    /// without a message.
    /// </summary>
    public bool IsEmpty => ShowsMessages ? CardsToRender.Count == 0 : FeaturedSectionsToRender.Count == 0;

    public NotificationBadgeModel MessagesBadge =>
        NotificationBadgeModel.Of(RedBadgeLocation.InboxMessages, Manager.MessagesBadgeCount);

    public NotificationBadgeModel FeaturedBadge =>
        NotificationBadgeModel.Of(RedBadgeLocation.InboxFeatured, Manager.FeaturedBadgeCount);

    private static InboxScreenUIManager Manager => ModelRoot.InboxScreenUIManager;

    public void OnFeaturedTabClicked() => Select(TabbedInboxScreenTab.Featured);

    public void OnMessagesTabClicked() => Select(TabbedInboxScreenTab.Messages);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        // A new opening begins, and messages that are still unseen may be counted as viewed again.
        _shown.Clear();
        // A changed count renews the two badges alone; changed messages renew the whole screen.
        Events.Add<InboxBadgeCountUpdatedEvent>(NotifyBadges);
        Events.Add<InboxUpdateMessagesOnScreenEvent>(NotifyEverything);
        NotifyEverything();
        InboxTaxonomy.TrackInboxOpened(SelectedTab, Manager.MessagesBadgeCount);
    }

    /// <summary>Whether the message hasn't shown yet since the inbox was opened. Its cell may change as others come.</summary>
    public bool IsFirstLookAt(string messageId) => _shown.Add(messageId);

    public override void WillClose()
    {
        MarkTabAsSeen();
        base.WillClose();
    }

    private void Select(TabbedInboxScreenTab tab)
    {
        if (tab == SelectedTab)
            return;
        // Must come before the change, because MarkTabAsSeen goes by SelectedTab. Afterwards it
        // would mark the tab that the player is only just coming to.
        MarkTabAsSeen();
        SelectedTab = tab;
        NotifyEverything();
    }

    /// <summary>
    /// Marks what the player had before him. With tabs that is the messages or the featured
    /// sections, by the chosen tab. In a single list on the messages tab it is both, and the event
    /// sections too, which have no place in the tabs.
    /// </summary>
    private void MarkTabAsSeen()
    {
        if (ShowsMessages)
            Manager.MarkAsSeen(Manager.SortedMessages.Select(static message => message.Id));
        if (!HasTabs)
            Manager.MarkAsSeen(Manager.EventCarouselSectionsToRender.Select(static card => card.Id));
        if (!HasTabs || ShowsFeatured)
            Manager.MarkAsSeen(FeaturedSectionsToRender.Select(Manager.IdForFeaturedSection));
    }

    private void NotifyBadges()
    {
        NotifyPropertyChanged(nameof(MessagesBadge));
        NotifyPropertyChanged(nameof(FeaturedBadge));
    }
}
