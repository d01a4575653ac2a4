using System.Globalization;

namespace Lexaloo.People;

/// <summary>What is counted when a player is asked to connect a social network again.</summary>
internal static class FacebookReconnectTaxonomy
{
    public static void TrackFacebookReconnectViewed(int page) =>
        Counters.Count(
            "flows",
            "fb_connect",
            "dialog",
            "DataReAuthorization",
            "viewed",
            page.ToString(CultureInfo.InvariantCulture)
        );

    /// <param name="action">"click_yes" or "click_cancel".</param>
    public static void TrackFacebookReconnectClicked(string action) =>
        Counters.Count("flows", "fb_connect", "dialog", "DataReAuthorization", action);

    public static void TrackFacebookReconnect(bool didConnect) =>
        Counters.Count("flows", "fb_connect", null, "reauthorization", didConnect ? "success" : "fail");
}
