namespace Lexaloo.Solo;

// What is counted of the moves that are offered to whoever has none left.
public static partial class SoloChallengeTaxonomy
{
    public static void TrackDesperateBuyView(GameModel game, int cost) =>
        TrackDesperateBuy(
            "view",
            $"{game.GameData.SoloChallengeExtraData?.ChallengeSequenceId}-{game.GameData.GoalIndex}",
            cost
        );

    public static void TrackDesperateBuyAnswer(bool isAccepted, GameModel game, int cost) =>
        TrackDesperateBuy(isAccepted ? "yes" : "no", GoalOf(game), cost);

    /// <summary>Where a game may have several of them.</summary>
    /// <param name="action">"view", "click" or "free".</param>
    public static void TrackDesperateBuyExtra(string action, GameModel game, int cost) =>
        TrackExtraMove("desperate_buy_extra", action, null, ScoreGapOf(game), game, cost);

    /// <param name="action">"view", "spend" or "free".</param>
    /// <param name="lacking">What the player is short of: points, stars or wins.</param>
    public static void TrackDesperateBuyDialogV2(
        string action,
        GameModel game,
        int cost,
        DesperateBuyDialogFlavor flavor,
        int? lacking
    ) =>
        TrackExtraMove(
            "desperate_buy_revamp",
            action,
            flavor switch
            {
                DesperateBuyDialogFlavor.ScoreDelta => "points_delta_dialog",
                DesperateBuyDialogFlavor.Mastery => "mastery_dialog",
                DesperateBuyDialogFlavor.StreakNear => "streaks_wins_left_dialog",
                DesperateBuyDialogFlavor.StreakActive => "streaks_save_dialog",
                _ => "default_dialog",
            },
            lacking,
            game,
            cost
        );

    /// <summary>For a scene.</summary>
    /// <param name="action">"view", "click" or "completed".</param>
    public static void TrackW2EDesperateBuy(string action, GameModel game, DesperateBuyDialogFlavor flavor) =>
        TrackExtraMove(
            "sochal_improve_ms1",
            action,
            flavor switch
            {
                DesperateBuyDialogFlavor.ScoreDelta => "w2e_db_points_delta",
                DesperateBuyDialogFlavor.Mastery => "w2e_db_mastery",
                DesperateBuyDialogFlavor.StreakNear => "w2e_db_streaks_wins_left",
                DesperateBuyDialogFlavor.StreakActive => "w2e_db_streaks_save",
                _ => "w2e_db_default",
            },
            ScoreGapOf(game),
            game,
            cost: null
        );

    /// <summary>The season pass has paid.</summary>
    public static void TrackPPRPClick(int? season) => Counters.Count("rpp", "click", "sc_out_of_moves", $"{season}");

    private static void TrackDesperateBuy(string action, string goal, int cost) =>
        Counters.Count("currency", Feature, "gameboard", "desperate_buy", action, goal, cost);

    private static int ScoreGapOf(GameModel game) => game.OpponentScore - game.LocalPlayerScore;

    private static void TrackExtraMove(
        string counter,
        string action,
        string? reason,
        int? lacking,
        GameModel game,
        int? cost
    ) =>
        Counters.Count(
            counter,
            action,
            reason,
            lacking?.ToString(CultureInfo.InvariantCulture),
            $"{game.GameData.SoloChallengeExtraData?.ChallengeSequenceId}",
            $"{game.GameData.SoloChallengeExtraData?.GoalAbsoluteIndex}",
            cost,
            $"{(game.GameData.NumOfDesperateBuyUses ?? 0) + 1}"
        );
}
