/*
 * Sends the steps of the connection offer, from view to disconnection, to the counters under one
 * shared name.
 */
namespace Lexaloo.People;

/// <summary>What is counted of the offer to connect a social network.</summary>
internal static class IncentivizedFBConnectTaxonomy
{
    public static void TrackView(string surfacingPoint) => Count("view", surfacingPoint);

    public static void TrackClick(string surfacingPoint) => Count("click", surfacingPoint);

    public static void TrackPopupDeclined() => Count("click", "pop_up", "no_thanks");

    /// <summary>
    /// There is no surfacing point to name here, so null fills its place and the result stays in
    /// the third one, as with "no_thanks".
    /// </summary>
    public static void TrackSuccess(bool didConnect) => Count("connect", null, didConnect ? "success" : "fail");

    public static void TrackRewardClaimed() => Count("claim", "reward_pop_up");

    public static void TrackDisconnected() => Count("disconnect", "settings");

    private static void Count(string kingdom, string? phylum, string? clazz = null) =>
        Counters.Count("incentivized_fb_connect", kingdom, phylum, clazz);
}
