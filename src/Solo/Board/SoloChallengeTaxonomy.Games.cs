using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;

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
    /// <param name="pass">Whether the season pass would pay: "available", "charging", "not_available" or empty.</param>
    public static void TrackStreaksDesperateBuyAction(
        string action,
        SoloChallengeSequence sequence,
        SoloChallengeStreakState state,
        long? game,
        string pass
    ) => TrackStreakAtStake("out_of_moves", action, sequence, state, game, pass);

    /// <param name="action">"viewed", "clicked" or "dismissed".</param>
    /// <param name="choice">"collect_reward", "okay" or "rematch_button".</param>
    /// <param name="cost">Of another try.</param>
    public static void TrackEog(string action, string choice, GameModel game, int? cost) =>
        Counters.Count(Flows, ResultScreen, action, Feature, choice, GoalOf(game), cost, $"{game.Id}");

    /// <summary>Whoever has lost sees what another try costs.</summary>
    public static void TrackCurrencyEOGClick(GameModel game, int cost) =>
        Counters.Count("currency", Feature, ResultScreen, "rematch_available_cost", "click", GoalOf(game), cost);

    public static void TrackFlashSoloChallengeScore(GameSimulation simulation, GameModel game, int sequenceId)
    {
        var reason = simulation.GameOverReason;
        var goal = game.GameData.GoalIndex;
        Counters.Count(
            "score_tracking",
            reason
                is GameOverReason.YouResigned
                    or GameOverReason.TheyResigned
                    or GameOverReason.YouTimedOut
                    or GameOverReason.TheyTimedOut
                ? "resigned"
                : "completed",
            reason switch
            {
                GameOverReason.Win or GameOverReason.TheyResigned or GameOverReason.TheyTimedOut => "won",
                GameOverReason.Tie => "tied",
                GameOverReason.YouTimedOut => "auto",
                GameOverReason.YouResigned => "manual",
                _ => "lost",
            },
            Feature,
            $"{sequenceId}-{goal ?? -1}",
            $"{simulation.LocalPlayerScore}",
            simulation.OpponentScore,
            $"{goal}"
        );
    }

    public static void TrackBotPersonalityBoardTextViewed() =>
        Counters.Count(Flows, "gameboard", "bot_personality", Feature, "viewed");

    public static void TrackMasteryBarTooltipClicked(GameModel game, int stars) =>
        Counters.Count(
            Flows,
            "gameboard",
            "mastery",
            "star_point_threshold",
            "clicked",
            GoalOf(game),
            stars,
            $"{game.Id}"
        );

    public static void TrackConnectivityOnGameboard(bool isOnline, GameModel game) =>
        TrackConnectivity("gameboard", isOnline, GoalOf(game));

    public static void TrackConnectivityOfflineEOG(GameModel game) =>
        TrackConnectivity(ResultScreen, isOnline: false, GoalOf(game));

    public static void TrackEOGMasteryStarsWon(GameModel game, int stars) =>
        Counters.Count(Flows, "gameboard", "mastery", "star_point_threshold", $"{game.Id}", GoalOf(game), stars);

    public static void TrackGameCompletion(GameSimulation simulation)
    {
        if (simulation.Game is not GameModel game)
            return;
        var (kingdom, phylum) = ResultOf(simulation);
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

    /// <param name="time">When he begins, and when he has moved how long it took, in seconds.</param>
    public static void TrackThinkingStateTime(GameModel game, long time) =>
        Counters.Count(Flows, "gameboard", clazz: Feature, genus: GoalOf(game), value: time);

    /// <param name="seconds">How long the opponent has thought.</param>
    public static void TrackRetryBotMoveView(GameModel game, int seconds, int attempt) =>
        TrackRetry("retry_move", game, seconds, attempt);

    /// <param name="seconds">How long the result was awaited.</param>
    public static void TrackRetryProcessingView(GameModel game, int seconds, int attempt) =>
        TrackRetry("retry_eog_processing", game, seconds, attempt);

    public static void TrackCascBotMoveFromThinkingRetry(GameModel game) =>
        Counters.Count(
            Flows,
            "casc",
            "bot_move_from_thinking_retry",
            genus: GoalOf(game),
            value: 0,
            attribute: $"{game.Id}"
        );

    /// <summary>A move that was found for the opponent.</summary>
    public static void TrackCascMove(GameModel game, MoveData move, GameSimulation simulation)
    {
        var played = simulation.LastTurnMoveHistory!;
        var tiles = move.IsSwap ? played.SwappedPieces : played.PieceMoves.Select(static piece => piece.Tile);
        var letters =
            $"{string.Join(',', tiles.Select(tile => simulation.LocLanguage.GetLetterByIndex(tile.LetterIndex)?.Text))}|";
        var (kind, text) =
            move.IsSwap ? ("swap", letters)
            : move.IsPass ? ("pass", "pass")
            : ($"{move.FromX} {move.FromY} - {move.ToX} {move.ToY} | {move.UserId}", letters);
        var solo = game.GameData.SoloChallengeExtraData;
        Counters.Count(
            Flows,
            "casc",
            "gameboard_bot_move",
            kind,
            text,
            $"{solo?.ChallengeSequenceId ?? game.GameData.ChallengeId}-{solo?.GoalAbsoluteIndex ?? game.GameData.GoalIndex}",
            move.MoveIndex,
            $"{game.Id}"
        );
    }

    /// <param name="best">What the opponent's tiles allowed.</param>
    public static void TrackMaxPotentialMove(GameModel game, MoveData move, int best) =>
        Counters.Count(
            Flows,
            "played",
            "word_score_bot",
            "fast_solo_series_plus",
            $"{game.GameData.ChallengeId}-{game.GameData.GoalIndex}",
            $"{best}",
            move.Points,
            $"{game.Id}"
        );

    /// <param name="averageScore">Of the player's moves.</param>
    public static void TrackChallengeView(GameModel game, float averageScore) =>
        Counters.Count(
            Flows,
            "versus_screen",
            Feature,
            "viewed",
            genus: GoalOf(game),
            value: (long)averageScore,
            attribute: $"{game.Id}"
        );

    private static (string Kingdom, string Phylum) ResultOf(GameSimulation simulation) =>
        simulation.GameOverReason switch
        {
            GameOverReason.YouResigned or GameOverReason.TheyResigned => ("resign", "manual"),
            GameOverReason.YouTimedOut or GameOverReason.TheyTimedOut => ("resign", "auto"),
            GameOverReason.Win => ("completed", "won"),
            GameOverReason.Lose => ("completed", "lost"),
            GameOverReason.Tie => ("completed", "tied"),
            _ => ("", ""),
        };

    private static void TrackRetry(string what, GameModel game, int seconds, int attempt) =>
        Counters.Count(Flows, "gameboard", what, Feature, "unstick_endpoint", GoalOf(game), seconds, $"{attempt}");

    private static string GoalOf(GameModel game) =>
        game.GameData.SoloChallengeExtraData is { } solo
            ? $"{solo.ChallengeSequenceId}_{solo.GoalAbsoluteIndex}"
            : $"{game.GameData.ChallengeId}_{game.GameData.GoalIndex}";

    private static void TrackStreakAtStake(
        string moment,
        string action,
        SoloChallengeSequence sequence,
        SoloChallengeStreakState state,
        long? game,
        string? pass = null
    ) =>
        Counters.Count(
            "fast_solo_series_plus",
            moment,
            action,
            state == SoloChallengeStreakState.Active ? "active" : "inactive",
            SoloChallengeManager.GetEventAndLevelString(sequence),
            pass,
            value: SoloChallengeManager.GetCurrentStreakForSequence(sequence),
            attribute: $"{game}"
        );
}
