/*
 * Sends the counts for games with guests, for their creation and for the player's answer, under
 * one shared flow and feature name.
 */
namespace Lexaloo.Solo;

/// <summary>What is counted of games with guests.</summary>
public static class CelebribotsTaxonomy
{
    private const string Flows = "flows";
    private const string CelebrityPracticePartners = "celebrity_practice_partners";

    /// <summary>
    /// Without an id, 0 is sent, so an attempt that brought no game is counted too.
    /// </summary>
    public static void TrackCreateCelebribotsGame(HqxId guest, long? gameId, string context) =>
        Counters.Count(
            Flows,
            "game_creation",
            CelebrityPracticePartners,
            context,
            "",
            "",
            guest.Value,
            Text(gameId ?? 0)
        );

    public static void TrackAnswer(GameModel game, bool isAccepted) =>
        Counters.Count(
            Flows,
            "versus_screen",
            CelebrityPracticePartners,
            isAccepted ? "clicked_accept" : "clicked_decline",
            game.CreateType,
            Text(game.Id),
            game.Opponent?.BriskoAccountId.Value
        );

    /// <summary>
    /// Formats independently of the device's language; null becomes an empty text.
    /// </summary>
    private static string Text(long? number) => string.Create(CultureInfo.InvariantCulture, $"{number}");
}
