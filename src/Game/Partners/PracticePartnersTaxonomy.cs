/*
 * Turns events around practice partners into counter calls, with the kind of partner as one of the
 * keys. The managers report created games, missing partners and moves; numbers are formatted
 * independently of the device's culture.
 */
using Lexaloo.App;
using Lexaloo.Common.Identifiers;
using static System.FormattableString;

namespace Lexaloo.Game;

/// <summary>What is counted of games with practice partners.</summary>
public static class PracticePartnersTaxonomy
{
    private const string Flows = "flows";
    private const string GameCreation = "game_creation";

    /// <summary>
    /// Without a game the id is null and the attribute becomes empty, but the attempt is still
    /// counted.
    /// </summary>
    public static void TrackCreatePracticePartnersGame(HqxId bot, long? gameId, string context, bool isOpen) =>
        Counters.Count(
            Flows,
            GameCreation,
            KindOf(isOpen),
            context,
            value: bot.Value,
            attribute: Invariant($"{gameId}")
        );

    /// <summary>
    /// Stands under the same keys as a creation, with "error" where the context would be.
    /// </summary>
    public static void TrackMisconfigureError(bool isOpen) =>
        Counters.Count(Flows, GameCreation, KindOf(isOpen), "error", "config_error");

    /// <summary>
    /// Passes the limit that was reached, not the number of running games.
    /// </summary>
    public static void TrackTooManyGamesError(int maxGames, bool isOpen) =>
        Counters.Count(Flows, GameCreation, KindOf(isOpen), "error", "max_games_reached", Invariant($"{maxGames}"));

    /// <param name="yourTurnGames">Games with people that wait for the player meanwhile.</param>
    public static void TrackPracticePartnersMoveMade(long? gameId, int yourTurnGames, bool isOpen) =>
        Counters.Count(
            "game_actions",
            "played",
            "pvp_waiting",
            KindOf(isOpen),
            Invariant($"{yourTurnGames}"),
            attribute: Invariant($"{gameId}")
        );

    /// <summary>
    /// These names separate the two kinds in the counts, so changing one splits its series.
    /// </summary>
    private static string KindOf(bool isOpen) => isOpen ? "open_practice_partners" : "practice_partners";
}
