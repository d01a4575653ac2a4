using Lexaloo.Common.Enumerations;

namespace Lexaloo.Solo;

/// <summary>What is counted of the ladder.</summary>
public static partial class LegendaryLadderTaxonomy
{
    private const string Feature = "legendary_ladder";
    private const string Flows = "flows";

    private static LegendaryLadderManager? Ladder => ModelRoot.Instance?.LegendaryLadderManager;

    private static string Challenge => $"{Ladder?.ChallengeId ?? 0}";

    private static long Opponent => Ladder?.ChallengeModel?.GetChallengeConfigData()?.Config?.BotId ?? 0;

    public static void TrackPlayerCreatesGame(LegendaryLadderCreateGameSource source) =>
        Counters.Count(
            "new_game_creations",
            Feature,
            "succeeded",
            source == LegendaryLadderCreateGameSource.YourTurnAutoStart ? "autostart" : "player_initiated",
            source.GetEnumStringValue(),
            value: Opponent,
            attribute: Challenge
        );

    /// <param name="level">From 1.</param>
    public static void TrackPlayerClicksYourTurnGamesListCell(int level) => TrackCell("your_move", level);

    /// <inheritdoc cref="TrackPlayerClicksYourTurnGamesListCell"/>
    public static void TrackPlayerClicksTheirTurnGamesListCell(int level) => TrackCell("their_move", level);

    private static void TrackCell(string turn, int level) =>
        Counters.Count(Flows, "gameslist", turn, Feature, "clicked", $"{level}", Opponent, Challenge);

    private static string LevelOf(GameModel? game) => $"{(game?.GameData.GoalIndex ?? 0) + 1}";

    private static string GameAndChallenge(GameModel? game) => $"{game?.Id}-{Challenge}";
}
