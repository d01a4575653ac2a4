/*
 * Turns the steps of asking for permission into calls of Counters.Count, with names fixed here so
 * that related steps are counted under the same path. It keeps no state; the caller says what
 * happened and how many coins were promised.
 */
namespace Lexaloo.People;

/// <summary>What is counted of the question whether the desktop may tell the player something.</summary>
public static class IncentivizedNotificationTaxonomy
{
    private const string BeforeAllowing = "pn_pre_prompt";
    private const string Soft = "pn_post_auth_soft";

    /// <param name="coins">None where none are promised.</param>
    public static void TrackSoftPrompt(string action, int? coins, string? family = null) =>
        Counters.Count("flows", BeforeAllowing, Soft, action, family, value: coins);

    public static void TrackPNEnabledSession(bool isEnabled, bool isYourTurnOnly) =>
        Counters.Count(
            "session_stats",
            "pn_enabled",
            isEnabled ? "enabled" : "disabled",
            "redirect_settings",
            "1",
            isYourTurnOnly ? "1" : "0"
        );

    /// <summary>
    /// Null means that the grant failed and is counted as an error. A number, 0 included, counts as
    /// viewed and goes along as the value.
    /// </summary>
    public static void TrackCongratulationsDialog(int? coins) =>
        Counters.Count("flows", BeforeAllowing, "pn_incent", coins is null ? "error" : "viewed", value: coins);

    public static void TrackYourTurnOnly(string action, bool isAtBoard) =>
        Counters.Count(
            "popup_manager",
            "your_turn_only_push_notifications_dialog",
            isAtBoard ? "gameboard" : "gameslist",
            action
        );
}
