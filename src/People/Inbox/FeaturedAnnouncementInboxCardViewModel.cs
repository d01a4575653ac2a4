/*
 * Shows one announcement message as an inbox card, with a new label that goes by the manager's
 * seen marks. InitializeInternal has to run first, since title, picture and label read _message. A
 * click on a new message marks it as seen, which comes back as InboxBadgeCountUpdatedEvent and
 * takes the label away.
 */
namespace Lexaloo.People;

/// <summary>A message with a large picture, which also drops over the games list.</summary>
public sealed class FeaturedAnnouncementInboxCardViewModel : ViewModelBase
{
    private InboxMessageModel _message = null!;

    public string Title => _message.Title;

    public IAssetRef? AnnouncementImage => InboxPictures.OfAnnouncement(_message);

    public bool ShowNewLabel => !Manager.HasMessageBeenSeen(_message.Id);

    private static InboxScreenUIManager Manager => ModelRoot.InboxScreenUIManager;

    public void OnClick()
    {
        // Counted before the mark is set, so the badge count still includes this message if it was
        // new.
        InboxTaxonomy.TrackAnnouncementClickedInbox(_message, Manager.HudBadgeCount);
        Manager.MarkMessageAsSeen(_message.Id);
        Manager.HandleCTA(_message).DoNotAwait(Log<FeaturedAnnouncementInboxCardViewModel>.Instance);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _message = (InboxMessageModel)data[0]!;
        base.InitializeInternal(parent, data);
        Events.Add<InboxBadgeCountUpdatedEvent>(() => NotifyPropertyChanged(nameof(ShowNewLabel)));
        NotifyEverything();
        if (ShowNewLabel && parent is UIScreenInboxViewModel inbox && inbox.IsFirstLookAt(_message.Id))
            InboxTaxonomy.TrackAnnouncementViewedInbox(_message);
    }
}
