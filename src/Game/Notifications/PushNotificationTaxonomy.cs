using System.Globalization;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Track;
using Lexaloo.App;

namespace Lexaloo.Game;

/// <summary>What is counted of pushes.</summary>
public static class PushNotificationTaxonomy
{
    public static void TrackPushNotificationReceived(PushNotificationPayload push, bool isAppOpen) =>
        Track(
            push,
            isAppOpen && IsSuppressed(push.QTrackKey) ? "suppressed" : "received",
            isAppOpen ? "app_open" : "app_closed"
        );

    public static void TrackPushNotificationClick(PushNotificationPayload push) => Track(push, "clicked", null);

    private static void Track(PushNotificationPayload push, string type, string? subtype) =>
        ModelRoot
            .Instance?.Find<AnalyticsManager>()
            ?.LogNotificationMessageClick(
                new MessageClick(
                    SendKey: push.SendKey,
                    Channel: "notif",
                    Category: !string.IsNullOrEmpty(push.SendKey) ? "messaging_service"
                        : !string.IsNullOrEmpty(push.QTrackKey) ? push.QTrackKey
                        : "unknown",
                    Subcategory: GetSubcategory(push),
                    Creative: push.GameId,
                    Family: null,
                    Genus: null,
                    ClickType: type,
                    ClickSubtype: subtype,
                    ClickSubtype2: null,
                    Sender: string.IsNullOrEmpty(push.SenderVrid) ? null : new Pid(push.SenderVrid).ToVrid()
                )
            );

    private static bool IsSuppressed(string? key) =>
        key == "deeplink" || key?.StartsWith(PushNotifConsts.QTrackKey.TypGuilds, StringComparison.Ordinal) == true;

    private static string? GetSubcategory(PushNotificationPayload push) =>
        push.QTrackKey?.StartsWith(PushNotifConsts.QTrackKey.YourTurn, StringComparison.Ordinal) != true
        || string.IsNullOrEmpty(push.GameId)
            ? null
        : long.TryParse(push.GameId, CultureInfo.InvariantCulture, out var id)
        && ModelRoot.Instance?.GamesManager.GetGame(id) is { Moves.Count: > 1 }
            ? "move"
        : "invite";
}
