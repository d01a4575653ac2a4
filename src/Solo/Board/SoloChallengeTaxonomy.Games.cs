using Lexaloo.Simulation;

namespace Lexaloo.Solo;

// What is counted of the games.
public static partial class SoloChallengeTaxonomy
{
    private const string ResultScreen = "end_of_game_screen";

    public static void TrackGameMenuResignButtonClicked() =>
        Counters.Count(Flows, "hamburger_menu", "clicked", "resign", Feature);

    /// <param name="action">"resign" or "cancel".</param>
    public static void TrackStreaksResignAction(
        string action,
        SoloChallengeSequence sequence,
        SoloChallengeStreakState state,
        long? game
    ) => TrackStreakAtStake("resign", action, sequence, state, game);

    /// <param name="action">"play" or "give_up".</param>
    public static void TrackStreaksDesperateBuyAction(
        string action,
        SoloChallengeSequence sequence,
        SoloChallengeStreakState state,
        long? game
    ) => TrackStreakAtStake("out_of_moves", action, sequence, state, game);

    /// <param name="action">"view", "yes" or "no".</param>
    public static void TrackDesperateBuy(string action, GameModel game, int cost) =>
        Counters.Count("currency", Feature, "gameboard", "desperate_buy", action, GoalOf(game), cost);

    /// <param name="action">"viewed", "clicked" or "dismissed".</param>
    /// <param name="choice">"collect_reward", "okay" or "rematch_button".</param>
    public static void TrackEog(string action, string choice, GameModel game, int cost) =>
        Counters.Count(Flows, ResultScreen, action, Feature, choice, GoalOf(game), cost, $"{game.Id}");

    public static void TrackEOGMasteryStarsWon(GameModel game, int stars) =>
        Counters.Count(Flows, "gameboard", "mastery", "star_point_threshold", $"{game.Id}", GoalOf(game), stars);

    public static void TrackGameCompletion(GameSimulation simulation)
    {
        if (simulation.Game is not GameModel game)
            return;
        var (kingdom, phylum) = simulation.GameOverReason switch
        {
            GameOverReason.YouResigned or GameOverReason.TheyResigned => ("resign", "manual"),
            GameOverReason.YouTimedOut or GameOverReason.TheyTimedOut => ("resign", "auto"),
            GameOverReason.Win => ("completed", "won"),
            GameOverReason.Lose => ("completed", "lost"),
            GameOverReason.Tie => ("completed", "tied"),
            _ => ("", ""),
        };
        Counters.Count(
            "game_completion_plus_2",
            kingdom,
            phylum,
            Feature,
            GoalOf(game),
            game.GameData.SoloChallengeExtraData?.CustomGameboardName,
            game.GameData.BotConfig?.RangeMidpoint ?? -1,
            $"{game.Id}"
        );
    }

    private static string GoalOf(GameModel game) =>
        game.GameData.SoloChallengeExtraData is { } solo
            ? $"{solo.ChallengeSequenceId}_{solo.GoalAbsoluteIndex}"
            : $"{game.GameData.ChallengeId}_{game.GameData.GoalIndex}";

    private static void TrackStreakAtStake(
        string moment,
        string action,
        SoloChallengeSequence sequence,
        SoloChallengeStreakState state,
        long? game
    ) =>
        Counters.Count(
            "fast_solo_series_plus",
            moment,
            action,
            $"{state}",
            SoloChallengeManager.GetEventAndLevelString(sequence),
            value: SoloChallengeManager.GetCurrentStreakForSequence(sequence),
            attribute: $"{game}"
        );
}
