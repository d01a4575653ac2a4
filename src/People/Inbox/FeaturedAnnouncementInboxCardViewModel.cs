namespace Lexaloo.People;

/// <summary>A message with a large picture, which also drops over the games list.</summary>
public sealed class FeaturedAnnouncementInboxCardViewModel
    : ViewModelBase,
        IEventSubscriber<InboxBadgeCountUpdatedEvent>
{
    private InboxMessageModel _message = null!;

    public string Title => _message.Title;

    public IAssetRef? AnnouncementImage => InboxPictures.OfAnnouncement(_message);

    public bool ShowNewLabel => !Manager.HasMessageBeenSeen(_message.Id);

    private static InboxScreenUIManager Manager => ModelRoot.InboxScreenUIManager;

    public void OnClick()
    {
        InboxTaxonomy.TrackAnnouncementClickedInbox(_message, Manager.HudBadgeCount);
        Manager.MarkMessageAsSeen(_message.Id);
        Manager.HandleCTA(_message).DoNotAwait(Log<FeaturedAnnouncementInboxCardViewModel>.Instance);
    }

    public void OnEvent(InboxBadgeCountUpdatedEvent eventData) => NotifyPropertyChanged(nameof(ShowNewLabel));

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        var message = (InboxMessageModel)data[0]!;
        var isNew = !IsInitialized || message.Id != _message.Id;
        _message = message;
        base.InitializeInternal(parent, data);
        Events.Add<InboxBadgeCountUpdatedEvent>(this);
        NotifyEverything();
        if (isNew && ShowNewLabel)
            InboxTaxonomy.TrackAnnouncementViewedInbox(_message);
    }
}
