using System.Globalization;
using Lexaloo.App;
using Lexaloo.Game;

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

    private static IAnalyticsManager? Analytics => ModelRoot.Instance?.Find<IAnalyticsManager>();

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
        Analytics?.LogCounterEvent("flows", kingdom: "moves_list", phylum: "nudge_button", clazz: "clicked");
    }

    public static void TrackGameDelete(int gameCount) =>
        Analytics?.LogCounterEvent("flows", gameCount, "gameslist", "delete_games", "edit_opened");

    public static void TrackRematchClicked(GameModel game) => Count("rematch_button", "clicked", game.Opponent, game);

    public static void TrackProfileClicked(UserModel opponent) => Count("profile_photo", "clicked", opponent);

    public static void TrackGamesPreFilter(int count) =>
        Analytics?.LogCounterEvent("flows", count, "gameslist", "games_received");

    public static void TrackGameHidden(string reason, long gameId) =>
        Analytics?.LogCounterEvent("flows", 1, "gameslist", "game_hidden", family: Text(gameId), genus: reason);

    public static void TrackGameView(GamesListSectionType section, GameSubType cell, long? gameId) =>
        Analytics?.LogCounterEvent(
            "flows",
            1,
            "gameslist",
            "game_shown",
            section.ToString(),
            Text(gameId),
            cell.ToString()
        );

    public static void TrackNavigationTabClick(NavigationRoute route, bool isLocked)
    {
        if (NamesOfTabs.TryGetValue(route, out var name))
            Analytics?.LogCounterEvent(
                "main_nav_update",
                kingdom: "click",
                phylum: name,
                clazz: isLocked ? "locked" : null
            );
    }

    private static void Count(
        string phylum,
        string? clazz = null,
        UserModel? opponent = null,
        GameModel? game = null,
        string? family = null
    ) =>
        Analytics?.LogCounterEvent(
            "flows",
            opponent?.HqxId.Value,
            "gameslist",
            phylum,
            clazz,
            family,
            attribute: game is null ? null : Text(game.Id)
        );

    private static string Text(long? id) => id?.ToString(CultureInfo.InvariantCulture) ?? "";
}
