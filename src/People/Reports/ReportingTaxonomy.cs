/*
 * Turns steps in blocking, muting and reporting others into calls of Counters.Count, without
 * keeping anything or returning a result. The methods that share the "dsa_player_safety" counter
 * pass through the private Count, which puts the reported player's number in value. The safety
 * icon and the club report call Counters directly, because one needs another counter and the other
 * has a club's id for its value.
 */
using Brisko.Core.Util;

namespace Lexaloo.People;

/// <summary>What is counted of players who report others.</summary>
public static class ReportingTaxonomy
{
    private const string DsaPlayerSafety = "dsa_player_safety";
    private const string Center = "player_safety_center";
    private const string Click = "click";
    private const string ReportProfile = "report_profile";

    public static void TrackPlayerClickOnBlockUser(Pid reported) => Count("block_player", Center, Click, reported);

    /// <param name="reportType">None from the menu of the chat.</param>
    public static void TrackPlayerClickOnReportAbuse(Pid reported, string? reportType = null) =>
        Count("report_abuse", reportType ?? Center, Click, reported);

    /// <summary>
    /// Counts a failure, so "fail" stands where a view or a click would.
    /// </summary>
    public static void TrackPlayerReportProfileImageError(Pid reported) =>
        Count(ReportProfile, "profile_photo", "fail", reported, "default_image");

    public static void TrackPlayerClickOnMuteConversationIcon(Pid reported) => Count("mute", Center, Click, reported);

    /// <summary>
    /// The counter is "flows", which the private Count can't give, as it puts its own counter
    /// first.
    /// </summary>
    public static void TrackPlayerClickOnPlayerSafetyIcon(Pid reported) =>
        Counters.Count("flows", "dsa_player_safety_screen", "player_safety_icon", Click, value: reported.Value);

    /// <param name="action">"view", "click" or "success".</param>
    public static void TrackPlayerInteractWithReportDialog(bool isProfileName, Pid reported, string action) =>
        Count(ReportProfile, isProfileName ? "profile_name" : "profile_photo", action, reported);

    /// <summary>
    /// The player already takes up value, so the message id goes as text in the last place: for
    /// message 12 of a pvp talk, "pvp" is followed by "12".
    /// </summary>
    public static void TrackPlayerInteractWithReportChatTooltip(bool isView, bool isPvp, Pid reported, long message) =>
        Count("ps_chat_tooltip", null, isView ? "view" : Click, reported, KindOf(isPvp), $"{message}");

    /// <param name="action">"view", "click" or "success".</param>
    public static void TrackPlayerInteractWithReportChatDialog(string action, bool isPvp, Pid reported, long message) =>
        Count("report_chat", null, action, reported, KindOf(isPvp), $"{message}");

    /// <summary>
    /// Concerns no single player, so value stays null.
    /// </summary>
    public static void TrackPlayerViewsLongPressFTUE(bool isPvp) =>
        Count("ps_chat_ftue", null, "view", null, KindOf(isPvp));

    public static void TrackPlayerReportClub(long guildId) =>
        Counters.Count(DsaPlayerSafety, "report_club", clazz: Click, value: guildId);

    private static string KindOf(bool isPvp) => isPvp ? "pvp" : "club";

    private static void Count(
        string kingdom,
        string? phylum,
        string clazz,
        Pid? reported,
        string? family = null,
        string? genus = null
    ) => Counters.Count(DsaPlayerSafety, kingdom, phylum, clazz, family, genus, value: reported?.Value);
}
