using Brisko.Plenk.Services.Track;
using Lexaloo.App;

namespace Lexaloo.Game;

/// <summary>What is counted of reminders.</summary>
public static class LocalNotificationTaxonomy
{
    public static void TrackPushNotificationScheduled(LocalNotificationIdentifier reminder) =>
        Track(reminder, "scheduled");

    public static void TrackPushNotificationCancelled(LocalNotificationIdentifier reminder) =>
        Track(reminder, "cancelled");

    public static void TrackPushNotificationClicked(LocalNotificationIdentifier reminder) => Track(reminder, "clicked");

    private static void Track(LocalNotificationIdentifier reminder, string type) =>
        ModelRoot
            .Instance?.Find<AnalyticsManager>()
            ?.LogNotificationMessageClick(
                new MessageClick(
                    SendKey: null,
                    Channel: "local_notif",
                    Category: $"{reminder.Feature}",
                    Subcategory: reminder.Type,
                    Creative: reminder.ContentIdentifier,
                    Family: null,
                    Genus: null,
                    ClickType: type,
                    ClickSubtype: null,
                    ClickSubtype2: null,
                    Sender: null
                )
            );
}
