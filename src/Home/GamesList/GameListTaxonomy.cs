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
        if (game.Opponent is { } opponent)
            Count(
                game.IsGameOver ? "results" : PhylumOfTurn(game),
                "clicked",
                opponent,
                game,
                presence.IsOnline(opponent.HqxId) ? "present" : "not_present"
            );
    }

    /// <summary>The same in the second layout, which counts where the game stands.</summary>
    public static void TrackGameCellPress(GameModel game, GamesListSectionType section, int place)
    {
        if (game.Opponent is { } opponent)
            Count(game.IsGameOver ? PhylumOf(section) : PhylumOfTurn(game), "clicked", opponent, game, Text(place));
    }

    public static void TrackCollapsedGameSectionViewed(GamesListSectionType type, int hidden, int shown) =>
        Counters.Count("flows", "gameslist", PhylumOf(type), "viewed", value: hidden, attribute: Text(shown));

    public static void TrackCollapseButtonToggled(
        GamesListSectionType type,
        CollapsibleSectionState state,
        int hidden,
        int shown
    ) =>
        Counters.Count(
            "flows",
            "gameslist",
            PhylumOf(type),
            "clicked",
            state == CollapsibleSectionState.Expanded ? "expand" : "collapse",
            value: hidden,
            attribute: Text(shown)
        );

    public static void TrackGamesScreenLoaded(IEnumerable<GamesListSectionType> order) =>
        Counters.Count("flows", "gameslist", clazz: "viewed", genus: string.Join('_', order));

    /// <param name="action">"view" or "click".</param>
    public static void TrackNewGameButton(string action) =>
        Counters.Count("sku_differentiation", action, "gameslist", "create_game_button");

    public static void TrackNudgePress(GameModel game)
    {
        Count("nudge_button", "clicked", game.Opponent, game);
        Counters.Count("flows", "moves_list", "nudge_button", "clicked");
    }

    /// <param name="isSecondLayout">The first one counts it by another name.</param>
    public static void TrackGameDelete(int gameCount, bool isSecondLayout) =>
        Counters.Count(
            "flows",
            "gameslist",
            "delete_games",
            isSecondLayout ? "deleted" : "edit_opened",
            value: gameCount
        );

    public static void TrackRematchClicked(GameModel game) => Count("rematch_button", "clicked", game.Opponent, game);

    /// <summary>Counted besides in the second layout.</summary>
    public static void TrackRematchClicked(GameModel game, GamesListSectionType section) =>
        Counters.Count(
            "new_game_creations",
            section switch
            {
                GamesListSectionType.Results => "rematch_results_gameslist",
                GamesListSectionType.CompletedGames => "rematch_completed_gameslist",
                _ => section.ToString(),
            },
            "succeeded",
            genus: game.Language.ToString(),
            value: game.Opponent?.HqxId.Value,
            attribute: Text(game.Id)
        );

    public static void TrackGamesPreFilter(int count) =>
        Counters.Count("flows", "gameslist", "games_received", value: count);

    public static void TrackGameHidden(string reason, long gameId) =>
        Counters.Count("flows", "gameslist", "game_hidden", family: Text(gameId), genus: reason, value: 1);

    public static void TrackGameView(GamesListSectionType section, GameSubType cell, long? gameId) =>
        Counters.Count("flows", "gameslist", "game_shown", section.ToString(), Text(gameId), cell.ToString(), value: 1);

    /// <param name="hasPuzzles">The events' tab also has the games for one.</param>
    public static void TrackNavigationTabClick(NavigationRoute route, bool isLocked, bool hasPuzzles)
    {
        if (NamesOfTabs.TryGetValue(route, out var name))
            Counters.Count(
                "main_nav_update",
                "click",
                hasPuzzles && route == NavigationRoute.Events ? "PuzzlesEvents" : name,
                isLocked ? "locked" : null
            );
    }

    private static string PhylumOfTurn(GameModel game) => game.IsLocalPlayersTurn ? "your_move" : "their_move";

    private static string PhylumOf(GamesListSectionType section) =>
        section switch
        {
            GamesListSectionType.YourTurn => "your_move",
            GamesListSectionType.TheirTurn => "their_move",
            GamesListSectionType.Results => "results",
            GamesListSectionType.CompletedGames => "completed_games",
            _ => "",
        };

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
