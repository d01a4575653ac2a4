using Lexaloo.App;
using Lexaloo.Common.Identifiers;
using static System.FormattableString;

namespace Lexaloo.Game;

/// <summary>What is counted of games with practice partners.</summary>
public static class PracticePartnersTaxonomy
{
    private const string Flows = "flows";
    private const string GameCreation = "game_creation";

    public static void TrackCreatePracticePartnersGame(HqxId bot, long? gameId, string context, bool isOpen) =>
        Analytics?.LogCounterEvent(
            Flows,
            bot.Value,
            GameCreation,
            KindOf(isOpen),
            context,
            attribute: Invariant($"{gameId}")
        );

    public static void TrackMisconfigureError(bool isOpen) =>
        Analytics?.LogCounterEvent(Flows, null, GameCreation, KindOf(isOpen), "error", "config_error");

    public static void TrackTooManyGamesError(int maxGames, bool isOpen) =>
        Analytics?.LogCounterEvent(
            Flows,
            null,
            GameCreation,
            KindOf(isOpen),
            "error",
            "max_games_reached",
            Invariant($"{maxGames}")
        );

    /// <param name="yourTurnGames">Games with people that wait for the player meanwhile.</param>
    public static void TrackPracticePartnersMoveMade(long? gameId, int yourTurnGames, bool isOpen) =>
        Analytics?.LogCounterEvent(
            "game_actions",
            null,
            "played",
            "pvp_waiting",
            KindOf(isOpen),
            Invariant($"{yourTurnGames}"),
            attribute: Invariant($"{gameId}")
        );

    private static IAnalyticsManager? Analytics => ModelRoot.Instance?.Find<IAnalyticsManager>();

    private static string KindOf(bool isOpen) => isOpen ? "open_practice_partners" : "practice_partners";
}
