/*
 * Turns what happens in quick play into calls of Counters.Count, each method with its own fixed
 * labels. Tickets, place, tier and badge are read from the managers at the moment of the call, so
 * a caller that is about to change them has to count first. Most methods go through the private
 * Count, which puts the feature name in front; the three for the games list, the carousel and the
 * events tab call Counters directly, because they also pass a number.
 */
namespace Lexaloo.Events;

/// <summary>Counts what players do around quick play.</summary>
internal static class QuickPlayEventsTaxonomy
{
    private const string Feature = "quick_play_events";
    private const string Lobby = "lobby";
    private const string Board = "event_leaderboard";

    /// <summary>
    /// ModelRoot.Instance is taken to exist here and in the properties below, so nothing may be
    /// counted before it does.
    /// </summary>
    private static int Tickets => ModelRoot.Instance!.EnergyManager.GetEnergy(QuickPlayEventsManager.Tickets);

    private static string State =>
        ModelRoot.Instance!.QuickPlayEventsManager.IsEventEnabled ? "event_on" : "event_over";

    private static QuickPlayLeaderboardManager Boards => ModelRoot.Instance!.QuickPlayLeaderboardManager;

    /// <summary>
    /// Counts from 0, and is null while the player has no row. Written as text, null becomes an
    /// empty string and not a 0, which would mean first place.
    /// </summary>
    private static long? Place => Boards.CurrentUserLeaderboardModel?.Rank;

    private static string? Tier => Boards.Model.CurrentLeaderboard?.Tier;

    private static string Badge =>
        ModelRoot.Instance!.QuickPlayLeaderboardUIManager.GetLeaderboardBadgeState() == LeaderboardBadgeState.None
            ? "not_badged"
            : "badged";

    /// <param name="action">"view" or "click".</param>
    public static void TrackGamesListCell(string action) =>
        Counters.Count("flows", "gameslist", Feature, action, State, Lobby, Tickets, $"{Place}");

    public static void TrackFeatureCarouselCellClick(int place) =>
        Counters.Count(Feature, "feature_carousel", State, "clicked", null, $"{Tickets}", place, $"{Place}");

    public static void TrackEventTabCellClick(int place) =>
        Counters.Count(Feature, "5th_tab", State, "click", Badge, $"{Tickets}", place, $"{Place}");

    /// <param name="action">"view" or "click".</param>
    public static void TrackIntroduction(string from, string action) => Count("ftue_overlay", from, action);

    public static void TrackLobbyView() => Count("event_lobby", null, "view");

    public static void TrackTicketsClick() => Count("event_lobby", "click_ticket_button", $"{Tickets}");

    /// <summary>
    /// The cost is the one read before the purchase, and it is counted whether or not the purchase
    /// went through.
    /// </summary>
    public static void TrackRefill(string from, bool isBought, int cost) =>
        Count(
            from,
            Lobby,
            "refill_button",
            isBought ? "purchase_successful" : "purchase_unsuccessful",
            $"{cost}",
            Tier
        );

    public static void TrackRefillClose(string from, int cost) => Count(from, Lobby, "close", null, $"{cost}", Tier);

    /// <summary>
    /// Places count from 0, so with three rewards the places 0, 1 and 2 are in the zone and 3 is
    /// outside. A null place compares as false, and a player without a row counts as outside.
    /// </summary>
    public static void TrackLeaderboardClick() =>
        Count(
            Board,
            "click_leaderboard",
            Badge,
            Place < Boards.RankRewards.Count ? "in_reward_zone" : "not_in_reward_zone",
            Tier,
            $"{Place}"
        );

    public static void TrackLeaderboardPlay() => Count(Board, "new_event", "play");

    public static void TrackLeaderboardBack(bool isNewWeek) =>
        Count(Board, isNewWeek ? "new_event" : "current_event", "back");

    /// <param name="place">Last week.</param>
    public static void TrackResultsView(long place, bool hasWon) =>
        Count("view_leaderboard_results", "view", $"{place}", hasWon ? "mystery_box_granted" : "no_reward");

    /// <summary>
    /// Counters.Count takes a number between genus and attribute, which is left out here. That is
    /// why attribute has to be passed by name.
    /// </summary>
    private static void Count(
        string kingdom,
        string? phylum,
        string? clazz,
        string? family = null,
        string? genus = null,
        string? attribute = null
    ) => Counters.Count(Feature, kingdom, phylum, clazz, family, genus, attribute: attribute);
}
