/*
 * Chooses the announcement to drop over the games list and remembers that it was shown. Popups
 * offers ShowAnnouncement once _nextAnnouncement has passed and AnnouncementToShow finds a message
 * that is in its time and neither shown nor seen. ForgetOldAnnouncements clears both kinds of mark
 * when that time is over, and runs at each update of the messages.
 */
namespace Lexaloo.People;

// Messages that also drop over the games list, once each.
public sealed partial class InboxScreenUIManager
{
    private const int DefaultAnnouncementCooldownSeconds = 15;

    private double _nextAnnouncement;

    public IEnumerable<PopupConfig> Popups =>
        [
            new(
                "InboxAnnouncement",
                () => Clock.Now >= _nextAnnouncement && AnnouncementToShow is not null,
                ShowAnnouncement
            ),
        ];

    /// <summary>Rows say in which order they come.</summary>
    private InboxMessageModel? AnnouncementToShow =>
        Settings.IsOn("announcements_enabled")
            ? (Settings.GetJSONVariable<string[]>("announcement_ordering") ?? [])
                .Where(id => !Model.AnnouncementsSeen.Contains(id) && !HasMessageBeenSeen(id))
                .Select(id => SortedMessages.FirstOrDefault(message => message.Id == id))
                .FirstOrDefault(static message => message is { IsAnnouncementTimeValid: true })
            : null;

    private void ShowAnnouncement()
    {
        // Looked up again, since the message may have ended or been seen after the popup's
        // condition was checked.
        if (AnnouncementToShow is not { } message)
            return;
        var life = message.Data.PersistTimeAnnouncementInSeconds;
        var pause = Settings!.GetOrDefaultVariable("announcement_cooldown", DefaultAnnouncementCooldownSeconds);
        // The pause begins when the announcement's life is over: one of 10 seconds with the
        // default pause blocks the next for 25 seconds.
        _nextAnnouncement = Clock.Now + life + pause;
        Model.AnnouncementsSeen.Add(message.Id);
        Save();
        new InboxAnnouncementConfig(message)
        {
            AutoDismissTimeSeconds = life,
            IsStillTrue = () => _navigation.IsAtGames,
            ClickHandler = () =>
            {
                InboxTaxonomy.TrackAnnouncementClickedGamesList(message, HudBadgeCount);
                MarkMessageAsSeen(message.Id);
                ShowInboxScreen();
            },
        }.Show();
    }

    /// <summary>What is over may come again, and is new then: each month has a report of the same name.</summary>
    private void ForgetOldAnnouncements()
    {
        // Copied into an array first, because the loop removes from the set that is being
        // filtered. A message that is gone altogether counts as over too.
        string[] over =
        [
            .. Model.AnnouncementsSeen.Where(id => _inbox.GetMessage(id) is not { IsAnnouncementTimeValid: true }),
        ];
        foreach (var id in over)
        {
            if (_inbox.GetMessage(id) is { } message)
                InboxTaxonomy.TrackAnnouncementExpired(message);
            Model.AnnouncementsSeen.Remove(id);
            // The seen mark must go as well, or HasMessageBeenSeen would keep the message from
            // dropping again.
            _remote.Model.CellsSeen.Remove(id);
        }
        if (over.Length > 0)
            Save();
    }
}
