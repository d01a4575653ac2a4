using System.Globalization;

namespace Lexaloo.Home;

/// <summary>What is counted of the games list.</summary>
public static class GameListTaxonomy
{
    private static readonly Dictionary<NavigationRoute, string> NamesOfTabs = new()
    {
        [NavigationRoute.Clubs] = "Guilds",
        [NavigationRoute.Events] = "InGameEvents",
        [NavigationRoute.Games] = "GameList",
        [NavigationRoute.Standings] = "Leaderboard",
        [NavigationRoute.Store] = "Store",
    };

    public static void TrackPullToRefresh() => Count("pull_to_refresh");

    /// <param name="presence">Says whether the opponent is there.</param>
    public static void TrackGameCellPress(PresenceManager presence, GameModel game)
    {
        if (game.Opponent is not { } opponent)
            return;
        var place =
            game.IsGameOver ? "results"
            : game.IsLocalPlayersTurn ? "your_move"
            : "their_move";
        Count(place, "clicked", opponent, game, presence.IsOnline(opponent.HqxId) ? "present" : "not_present");
    }

    public static void TrackNudgePress(GameModel game)
    {
        Count("nudge_button", "clicked", game.Opponent, game);
        Counters.Count("flows", "moves_list", "nudge_button", "clicked");
    }

    public static void TrackGameDelete(int gameCount) =>
        Counters.Count("flows", "gameslist", "delete_games", "edit_opened", value: gameCount);

    public static void TrackRematchClicked(GameModel game) => Count("rematch_button", "clicked", game.Opponent, game);

    public static void TrackGamesPreFilter(int count) =>
        Counters.Count("flows", "gameslist", "games_received", value: count);

    public static void TrackGameHidden(string reason, long gameId) =>
        Counters.Count("flows", "gameslist", "game_hidden", family: Text(gameId), genus: reason, value: 1);

    public static void TrackGameView(GamesListSectionType section, GameSubType cell, long? gameId) =>
        Counters.Count("flows", "gameslist", "game_shown", section.ToString(), Text(gameId), cell.ToString(), value: 1);

    public static void TrackNavigationTabClick(NavigationRoute route, bool isLocked)
    {
        if (NamesOfTabs.TryGetValue(route, out var name))
            Counters.Count("main_nav_update", "click", name, isLocked ? "locked" : null);
    }

    private static void Count(
        string phylum,
        string? clazz = null,
        UserModel? opponent = null,
        GameModel? game = null,
        string? family = null
    ) =>
        Counters.Count(
            "flows",
            "gameslist",
            phylum,
            clazz,
            family,
            value: opponent?.HqxId.Value,
            attribute: game is null ? null : Text(game.Id)
        );

    private static string Text(long? id) => id?.ToString(CultureInfo.InvariantCulture) ?? "";
}
