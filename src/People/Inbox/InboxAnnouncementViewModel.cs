/*
 * Drops an announcement over the games list; ShowNotification takes the message from the config,
 * and until then the title is empty and the picture null.
 */
namespace Lexaloo.People;

/// <summary>Leads to the inbox.</summary>
public sealed class InboxAnnouncementViewModel : StandardInlineNotificationViewModel
{
    private InboxMessageModel? _message;

    public string Title => _message?.Title ?? "";

    public IAssetRef? AnnouncementImage => _message is null ? null : InboxPictures.OfAnnouncement(_message);

    public override bool CanShow(StandardInlineNotificationConfig config) => config is InboxAnnouncementConfig;

    public override void ShowNotification(StandardInlineNotificationConfig config)
    {
        // Taken before the base call, so that whatever it displays is already this message. A
        // config of another kind leaves null, and then nothing is counted.
        _message = (config as InboxAnnouncementConfig)?.Message;
        base.ShowNotification(config);
        if (_message is not null)
            InboxTaxonomy.TrackAnnouncementViewedGamesList(_message);
    }

    public void OnCloseCTAPressed()
    {
        if (_message is not null)
            InboxTaxonomy.TrackAnnouncementManuallyClosedGamesList(
                _message,
                ModelRoot.InboxScreenUIManager.HudBadgeCount
            );
        OnTap();
    }
}
