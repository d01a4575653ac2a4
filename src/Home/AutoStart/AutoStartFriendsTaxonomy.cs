using System.Globalization;

namespace Lexaloo.Home;

/// <summary>Counts what becomes of games that are suggested.</summary>
public static class AutoStartFriendsTaxonomy
{
    public static void TrackAutoStartFriendGameCreated() => Count("suggestion_created");

    public static void TrackAutoStartFriendGameExpired() => Count("suggestion_timeout");

    /// <summary>The suggested game stands in the player's list, or he opens it.</summary>
    /// <param name="what">"view" or "clicked".</param>
    public static void TrackAutoStartFriendGameGameList(string what, GameModel game) =>
        Count(what, game.IsCreatedByLocalPlayer ? "react_player" : "friend_player");

    /// <summary>A pause has ended with a new game.</summary>
    public static void TrackGameCreated(GameModel game) =>
        Counters.Count(
            "new_game_creations",
            "lapsed_autostart",
            "succeeded",
            value: game.Opponent?.HqxId.Value,
            attribute: game.Id?.ToString(CultureInfo.InvariantCulture)
        );

    /// <param name="fromNotice">Whether a reminder led there.</param>
    public static void TrackGameLoaded(GameModel game, bool fromNotice) =>
        Counters.Count(
            "flows",
            "autostart_entrypoint",
            fromNotice ? "PN" : "gameslist",
            value: game.Opponent?.HqxId.Value,
            attribute: game.Id?.ToString(CultureInfo.InvariantCulture)
        );

    public static void TrackNoticeClicked(HqxId opponent) =>
        Counters.Count("flows", "local_pn_click", clazz: "lapsed_autostart", value: opponent.Value);

    private static void Count(string clazz, string player = "react_player") =>
        Counters.Count("flows", "autostart_friend", "gameslist", clazz, player);
}
