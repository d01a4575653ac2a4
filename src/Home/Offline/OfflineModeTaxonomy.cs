/*
 * Counts when the offline overlay opens and when a reconnection closes it, both under
 * "offline_mode".
 */
namespace Lexaloo.Home;

/// <summary>What is counted of lost connections.</summary>
public static class OfflineModeTaxonomy
{
    public static void TrackOfflineModeEnabled() => Track("offline");

    public static void TrackReconnection() => Track("reconnect");

    private static void Track(string phylum) => Counters.Count("status", "offline_mode", phylum);
}
