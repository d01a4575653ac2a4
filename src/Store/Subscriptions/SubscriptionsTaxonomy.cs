/*
 * Counts taps on the subscription entries of the settings screen, which differ only in their last
 * word.
 */
namespace Lexaloo.Store;

public static class SubscriptionsTaxonomy
{
    public static void TrackEditSubscriptionClicked() => Track("edit_subscription");

    public static void TrackCancelSubscriptionClicked() => Track("cancel_subscription");

    private static void Track(string what) =>
        Counters.Count("flows", "settings", "game_settings_screen", "clicked", what);
}
