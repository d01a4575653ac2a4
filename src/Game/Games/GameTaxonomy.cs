using System.Globalization;
using Lexaloo.App;
using Lexaloo.Simulation;

namespace Lexaloo.Game;

/// <summary>What is counted of games.</summary>
public static class GameTaxonomy
{
    public const string MissingGameCreateType = "missing_game_from_client";

    private const string OutOfSync = "out_of_sync";
    private const string GamesList = "gameslist";

    private static string GetGameCompletionClass(GameOverReason reason) =>
        reason switch
        {
            GameOverReason.YouResigned or GameOverReason.TheyResigned => "resign",
            GameOverReason.Win => "win",
            GameOverReason.Lose => "lose",
            GameOverReason.Tie => "tie",
            GameOverReason.YouDeclined or GameOverReason.TheyDeclined => "decline",
            GameOverReason.YouTimedOut or GameOverReason.TheyTimedOut => "time_out",
            _ => "",
        };

    private static IAnalyticsManager? Analytics => ModelRoot.Instance?.Find<IAnalyticsManager>();

    public static void TrackGamesUnrecoverable(long gameId, string? createType) =>
        TrackList("unrecoverable_games", gameId, createType);

    public static void TrackGamesRecovered(long gameId, string? createType, string gameType) =>
        TrackList("recovered_games", gameId, createType, genus: gameType);

    public static void TrackGameListMissingOnClient(string section, long gameId, string? createType) =>
        TrackList("not_in_client_list", gameId, createType, clazz: section);

    public static void TrackGamesWithMissingMoves(long gameId, string? createType) =>
        TrackList("missing_moves", gameId, createType);

    public static void TrackMoveSendFailure(long gameId, int errorCode, int moveIndex) =>
        Analytics?.LogCounterEvent(
            "performance",
            kingdom: "engine",
            phylum: "move_send_failed",
            clazz: Text(errorCode),
            family: Text(gameId),
            genus: Text(moveIndex)
        );

    /// <summary>What the fetches of all games find is counted with them.</summary>
    public static void TrackGameOOS(GameModel game, GameOOSStatus status, string reason)
    {
        if (status is GameOOSStatus.FailedSimulation or GameOOSStatus.SendAttemptsFailed)
            Analytics?.LogCounterEvent(
                OutOfSync,
                kingdom: "engine",
                phylum: reason,
                family: game.CreateType,
                attribute: Text(game.Id)
            );
    }

    public static void TrackAcceptOrDeclineGame(GameModel game, bool isAccept) =>
        TrackVersusScreen(game, isAccept ? "clicked_accept" : "clicked_decline");

    public static void TrackNotNowClick(GameModel game) => TrackVersusScreen(game, "not_now");

    public static void TrackOpponentAvatarClick(GameModel game) => TrackVersusScreen(game, "clicked_opponent");

    public static void TrackPlayerAcceptGameOnOpponentProfileCard(GameModel game, bool acceptGame) =>
        Analytics?.LogCounterEvent(
            "versus_screen",
            game.Opponent?.HqxId.Value,
            "view_opponent_profile",
            game.CreateType,
            acceptGame ? "clicked_accept" : "dismiss"
        );

    public static void TrackPlayerSkipStartOfGameAnimationTap(GameModel game) =>
        Analytics?.LogCounterEvent("tap_to_skip", kingdom: "click", phylum: "sog_screen", family: game.CreateType);

    public static void TrackPlayerSkipEndOfGameAnimationTap(GameModel game, GameOverReason reason) =>
        Analytics?.LogCounterEvent(
            "tap_to_skip",
            kingdom: "click",
            phylum: "eog_screen",
            clazz: GetGameCompletionClass(reason),
            family: game.CreateType,
            attribute: Text(game.Id)
        );

    public static void TrackShareButtonClick(GameModel game) =>
        Analytics?.LogCounterEvent(
            "flows",
            kingdom: "game_creation",
            phylum: "invite",
            clazz: "eog_screen",
            attribute: Text(game.Id)
        );

    public static void TrackNoPossibleMoves(string gameType, bool isBot, string locale, int moveCount, long? matchId) =>
        Analytics?.LogCounterEvent(
            "game_actions",
            moveCount,
            "no_possible_moves",
            clazz: gameType,
            family: isBot ? "bot" : "player",
            genus: locale,
            attribute: matchId is null ? null : Text(matchId)
        );

    public static void TrackNewGameCreation(GameModel game)
    {
        if (game is { Opponent: { } opponent, Id: { } id })
            Analytics?.LogCounterEvent(
                "new_game_creations",
                opponent.HqxId.Value,
                game.CreateType,
                "succeeded",
                game.GameType.ToString(),
                game.Language.ToString(),
                attribute: Text(id)
            );
    }

    public static void TrackCreateGameDialogButtonPress(GameModel game, bool isPositive)
    {
        if (game is { Opponent: { } opponent, Id: { } id })
            Analytics?.LogCounterEvent(
                "flows",
                opponent.HqxId.Value,
                "game_creation_confirmation",
                "discover",
                family: isPositive ? "yes" : "no",
                genus: game.Language.ToString(),
                attribute: Text(id)
            );
    }

    private static void TrackVersusScreen(GameModel game, string action) =>
        Analytics?.LogCounterEvent(
            "flows",
            game.Opponent?.HqxId.Value,
            "versus_screen",
            game.CreateType,
            action,
            game.IsAgainstPracticePartner ? "practice_partner" : "",
            attribute: Text(game.Id)
        );

    private static void TrackList(
        string what,
        long gameId,
        string? createType,
        string? clazz = null,
        string? genus = null
    ) =>
        Analytics?.LogCounterEvent(
            OutOfSync,
            kingdom: GamesList,
            phylum: what,
            clazz: clazz,
            family: createType,
            genus: genus,
            attribute: Text(gameId)
        );

    private static string Text(long? number) => number?.ToString(CultureInfo.InvariantCulture) ?? "";
}
