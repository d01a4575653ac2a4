/*
 * Turns what happens in the inbox into counters, which all begin with "inbox". Each public method
 * chooses the words for one event and passes them to Count, those with a place in a list by way of
 * TrackMessage or TrackSection. Messages are counted by their id, with their number in the channel
 * as the attribute. Announcements are counted by their title, with the id as the attribute.
 * Nothing is kept here between calls.
 */
using System.Globalization;
using Lexaloo.App;

namespace Lexaloo.Game;

/// <summary>What is counted of the inbox.</summary>
public static class InboxTaxonomy
{
    /// <summary>
    /// Taken from the name of the enum member, so renaming that member changes what is counted.
    /// </summary>
    private const string Messages = nameof(TabbedInboxScreenTab.Messages);
    private const string Announcement = "Announcement";
    private const string OverGames = "gameslist_announcement";

    /// <summary>
    /// The number of badges goes into the value, as in the other methods that take it.
    /// </summary>
    public static void TrackGamesListClick(int badges) => Count("click", "gameslist_icon", value: badges);

    public static void TrackInboxOpened(TabbedInboxScreenTab tab, int badges) =>
        Count("view", "inbox_opened", family: $"{tab}", value: badges);

    public static void TrackMessageReceivedSuccess(InboxMessageModel message) =>
        Count("success", "deliver", message.Id, Messages, attribute: NumberOf(message));

    public static void TrackMessageExpired(InboxMessageModel message) =>
        Count("expiry", null, message.Id, Messages, attribute: NumberOf(message));

    /// <param name="place">Counted from 1.</param>
    /// <param name="count">Of all messages.</param>
    public static void TrackMessageViewed(InboxMessageModel message, int place, int count) =>
        TrackMessage("view", "inbox_scroll", message, place, count);

    public static void TrackMessageClicked(InboxMessageModel message, int place, int count) =>
        TrackMessage("click", "inbox_scroll", message, place, count);

    public static void TrackPurchaseSuccess(InboxMessageModel message, int place, int count) =>
        TrackMessage("success", "iap", message, place, count);

    /// <summary>
    /// The reason stands where a success says "success", so both share the word "iap".
    /// </summary>
    public static void TrackPurchaseFailure(string reason, InboxMessageModel message, int place, int count) =>
        TrackMessage(reason, "iap", message, place, count);

    /// <summary>
    /// The package given stands where a purchase says "iap", so grants are counted by package.
    /// </summary>
    public static void TrackItemGrantSuccess(InboxMessageModel message, int place, int count) =>
        TrackMessage("success", message.Data.CtaReward, message, place, count);

    /// <summary>
    /// The name of the enum member is counted, so renaming one changes the counters.
    /// </summary>
    public static void TrackItemGrantFailure(
        GrantFailureReason reason,
        InboxMessageModel message,
        int place,
        int count
    ) => TrackMessage($"{reason}", message.Data.CtaReward, message, place, count);

    /// <param name="section">As rows name it.</param>
    public static void TrackSectionViewed(string section, int place, int count) =>
        TrackSection("view", section, place, count);

    public static void TrackSectionClicked(string section, int place, int count) =>
        TrackSection("click", section, place, count);

    public static void TrackAnnouncementViewedGamesList(InboxMessageModel message) =>
        Count("view", OverGames, message.Title, attribute: message.Id);

    public static void TrackAnnouncementClickedGamesList(InboxMessageModel message, int badges) =>
        Count("click", OverGames, message.Title, value: badges, attribute: message.Id);

    public static void TrackAnnouncementManuallyClosedGamesList(InboxMessageModel message, int badges) =>
        Count("dismiss", OverGames, message.Title, value: badges, attribute: message.Id);

    /// <summary>
    /// Shares "inbox_scroll" with messages and sections; only the family "Announcement" sets it
    /// apart.
    /// </summary>
    public static void TrackAnnouncementViewedInbox(InboxMessageModel message) =>
        Count("view", "inbox_scroll", message.Title, Announcement, attribute: message.Id);

    public static void TrackAnnouncementClickedInbox(InboxMessageModel message, int badges) =>
        Count("click", "inbox_scroll", message.Title, Announcement, value: badges, attribute: message.Id);

    /// <summary>
    /// Has no phylum, as with messages that expire; the family tells the two apart.
    /// </summary>
    public static void TrackAnnouncementExpired(InboxMessageModel message) =>
        Count("expiry", null, message.Title, Announcement, attribute: message.Id);

    /// <summary>
    /// The third of 12 messages gives the genus "0-3" and the value 12.
    /// </summary>
    private static void TrackMessage(string kingdom, string? phylum, InboxMessageModel message, int place, int count) =>
        Count(kingdom, phylum, message.Id, Messages, $"0-{place}", count, NumberOf(message));

    /// <summary>
    /// Built as for messages, but with the section's name for the id and a fixed "0" where a
    /// message has its number.
    /// </summary>
    private static void TrackSection(string kingdom, string section, int place, int count) =>
        Count(kingdom, "inbox_scroll", section, nameof(TabbedInboxScreenTab.Featured), $"0-{place}", count, "0");

    /// <summary>
    /// Empty for a message that only this device knows. The invariant culture keeps the digits the
    /// same on every device.
    /// </summary>
    private static string NumberOf(InboxMessageModel message) =>
        message.ConvMsgId?.ToString(CultureInfo.InvariantCulture) ?? "";

    /// <summary>
    /// What a caller leaves out goes on as null. The order of the parameters is that of
    /// Counters.Count, so callers name those that they skip to.
    /// </summary>
    private static void Count(
        string kingdom,
        string? phylum,
        string? clazz = null,
        string? family = null,
        string? genus = null,
        int? value = null,
        string? attribute = null
    ) => Counters.Count("inbox", kingdom, phylum, clazz, family, genus, value, attribute);
}
