/*
 * Turns what happens in games into calls of Counters.Count: mismatches with the back end, clicks,
 * skipped animations, results and new games. The Track methods pick the names and hand them over
 * by position or by label, so order and spelling decide where something is counted. TrackList and
 * TrackVersusScreen hold what their groups have in common, and Text writes the numbers. Nothing is
 * kept between calls.
 */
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

    public static void TrackGamesUnrecoverable(long gameId, string? createType) =>
        TrackList("unrecoverable_games", gameId, createType);

    /// <summary>
    /// The game type goes in as genus, so the create type keeps the same place as in the other
    /// lists.
    /// </summary>
    public static void TrackGamesRecovered(long gameId, string? createType, string gameType) =>
        TrackList("recovered_games", gameId, createType, genus: gameType);

    /// <summary>
    /// Here the section fills clazz, which the other lists leave null.
    /// </summary>
    public static void TrackGameListMissingOnClient(string section, long gameId, string? createType) =>
        TrackList("not_in_client_list", gameId, createType, clazz: section);

    public static void TrackGamesWithMissingMoves(long gameId, string? createType) =>
        TrackList("missing_moves", gameId, createType);

    /// <summary>
    /// The game's id goes in by position, between error code and move index, and not as the
    /// attribute as in most methods here.
    /// </summary>
    public static void TrackMoveSendFailure(long gameId, int errorCode, int moveIndex) =>
        Counters.Count("performance", "engine", "move_send_failed", Text(errorCode), Text(gameId), Text(moveIndex));

    /// <summary>What the fetches of all games find is counted with them.</summary>
    public static void TrackGameOOS(GameModel game, GameOOSStatus status, string reason)
    {
        // Other statuses are dropped without a count. The name "engine" keeps these two apart from
        // what TrackList counts under "gameslist".
        if (status is GameOOSStatus.FailedSimulation or GameOOSStatus.SendAttemptsFailed)
            Counters.Count(OutOfSync, "engine", reason, family: game.CreateType, attribute: Text(game.Id));
    }

    public static void TrackAcceptOrDeclineGame(GameModel game, bool isAccept) =>
        TrackVersusScreen(game, isAccept ? "clicked_accept" : "clicked_decline");

    public static void TrackNotNowClick(GameModel game) => TrackVersusScreen(game, "not_now");

    public static void TrackOpponentAvatarClick(GameModel game) => TrackVersusScreen(game, "clicked_opponent");

    /// <summary>
    /// Counted under "versus_screen" itself and not under "flows", so it doesn't go through
    /// TrackVersusScreen. The value is the opponent's id, or null without an opponent, and the
    /// game's id isn't sent.
    /// </summary>
    public static void TrackPlayerAcceptGameOnOpponentProfileCard(GameModel game, bool acceptGame) =>
        Counters.Count(
            "versus_screen",
            "view_opponent_profile",
            game.CreateType,
            acceptGame ? "clicked_accept" : "dismiss",
            value: game.Opponent?.HqxId.Value
        );

    public static void TrackPlayerSkipStartOfGameAnimationTap(GameModel game) =>
        Counters.Count("tap_to_skip", "click", "sog_screen", family: game.CreateType);

    public static void TrackPlayerSkipEndOfGameAnimationTap(GameModel game, GameOverReason reason) =>
        Counters.Count(
            "tap_to_skip",
            "click",
            "eog_screen",
            GetGameCompletionClass(reason),
            game.CreateType,
            attribute: Text(game.Id)
        );

    /// <summary>
    /// A time-out counts as an automatic resignation: TheyTimedOut with a score of 310 gives
    /// "resigned", "auto" and the value 310. A tie falls to the last case.
    /// </summary>
    public static void TrackEOGView(GameModel game, GameOverReason reason, int score)
    {
        var (kingdom, phylum) = reason switch
        {
            GameOverReason.YouTimedOut or GameOverReason.TheyTimedOut => ("resigned", "auto"),
            GameOverReason.YouResigned or GameOverReason.TheyResigned => ("resigned", "manual"),
            GameOverReason.Win => ("completed", "won"),
            GameOverReason.Lose => ("completed", "lost"),
            _ => ("completed", "tied"),
        };
        Counters.Count("game_completion", kingdom, phylum, game.CreateType, value: score, attribute: Text(game.Id));
    }

    public static void TrackShareButtonClick(GameModel game) =>
        Counters.Count("flows", "game_creation", "invite", "eog_screen", attribute: Text(game.Id));

    /// <summary>
    /// The first case that fits wins, so the order matters: a Classic game against a practice
    /// partner counts as "practice_partner", and one against a celebrity as "ffo". A type without a
    /// case is counted by the name of its enum member, so renaming that member changes the count.
    /// </summary>
    public static void TrackNoPossibleMoves(GameModel game) =>
        Counters.Count(
            "game_actions",
            "no_possible_moves",
            clazz: game switch
            {
                { IsAgainstCelebrityPracticePartner: true } => "ffo",
                { IsAgainstPracticePartner: true } => "practice_partner",
                { GameType: GameType.Classic } => "classic",
                { GameType: GameType.DailyChallenge } => "daily_challenge",
                { GameType: GameType.OneWord } => "one_word",
                { GameType: GameType.SoloSeries } => "fast_solo_series",
                { GameType: GameType.VadevIdeve } => "vadev_ideve",
                _ => game.GameType.ToString(),
            },
            family: game.IsAgainstBot ? "bot" : "player",
            genus: game.Language.ToString(),
            value: game.Moves.Count,
            attribute: Text(game.Id)
        );

    /// <summary>
    /// Needs both an opponent and an id; a game that lacks either is passed over silently.
    /// </summary>
    public static void TrackNewGameCreation(GameModel game)
    {
        if (game is { Opponent: { } opponent, Id: { } id })
            Counters.Count(
                "new_game_creations",
                game.CreateType,
                "succeeded",
                game.GameType.ToString(),
                game.Language.ToString(),
                value: opponent.HqxId.Value,
                attribute: Text(id)
            );
    }

    /// <summary>
    /// Like TrackNewGameCreation, counts nothing until the game has an opponent and an id.
    /// </summary>
    public static void TrackCreateGameDialogButtonPress(GameModel game, bool isPositive)
    {
        if (game is { Opponent: { } opponent, Id: { } id })
            Counters.Count(
                "flows",
                "game_creation_confirmation",
                "discover",
                family: isPositive ? "yes" : "no",
                genus: game.Language.ToString(),
                value: opponent.HqxId.Value,
                attribute: Text(id)
            );
    }

    /// <summary>
    /// Time-outs have a class of their own here, while TrackEOGView puts them under "resigned". A
    /// reason without a case gives an empty class and doesn't throw.
    /// </summary>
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

    /// <summary>
    /// The create type comes before the action, and the last name is empty unless the opponent is a
    /// practice partner.
    /// </summary>
    private static void TrackVersusScreen(GameModel game, string action) =>
        Counters.Count(
            "flows",
            "versus_screen",
            game.CreateType,
            action,
            game.IsAgainstPracticePartner ? "practice_partner" : "",
            value: game.Opponent?.HqxId.Value,
            attribute: Text(game.Id)
        );

    /// <summary>
    /// The create type always lands between clazz and genus. A recovered game 42 of type "Classic"
    /// gives "out_of_sync", "gameslist", "recovered_games", no clazz, its create type, "Classic"
    /// and the attribute "42".
    /// </summary>
    private static void TrackList(
        string what,
        long gameId,
        string? createType,
        string? clazz = null,
        string? genus = null
    ) => Counters.Count(OutOfSync, GamesList, what, clazz, createType, genus, attribute: Text(gameId));

    /// <summary>
    /// Takes a nullable number because a game may have no id yet, which gives an empty text. The
    /// invariant culture keeps the text the same whatever the device's language.
    /// </summary>
    private static string Text(long? number) => number?.ToString(CultureInfo.InvariantCulture) ?? "";
}
