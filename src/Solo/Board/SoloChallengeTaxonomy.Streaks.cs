using Lexaloo.Simulation;

namespace Lexaloo.Solo;

// What is counted of wins in a row when a game ends.
public static partial class SoloChallengeTaxonomy
{
    /// <param name="boostedTilesPlayed">Of those that the player got for his wins.</param>
    public static void TrackStreaksGameCompletion(GameSimulation simulation, int boostedTilesPlayed)
    {
        if (simulation.Game is not GameModel { GameData.SoloChallengeExtraData: { } solo } game)
            return;
        var (kingdom, phylum) = ResultOf(simulation);
        Counters.Count(
            "game_completion_plus",
            kingdom,
            phylum,
            Feature,
            $"{solo.ChallengeSequenceId}",
            solo.SoloStreakBonusAmount >= 1 ? $"{solo.SoloStreakBonusAmount}, {boostedTilesPlayed}" : "",
            solo.SoloCurrentWinStreak ?? 0,
            $"{game.Id}"
        );
    }

    public static void TrackStreakChange(SoloChallengeSequence? sequence, GameSimulation simulation, bool isWon)
    {
        var model = sequence?.SequenceChallengeModel;
        var wins = isWon
            ? SoloChallengeManager.GetCurrentStreakForSequence(sequence)
            : model?.StreakBeforeCurrentGame ?? 0;
        var level = isWon ? model?.StreakRevampCurrentStreakLevel : model?.StreakLevelBeforeCurrentGame ?? 0;
        Counters.Count(
            "sc_streaks_revamp",
            isWon ? "win" : "lose",
            "info",
            $"{wins}",
            $"{level}",
            $"{sequence?.Id}",
            isWon ? null : simulation.OpponentScore - simulation.LocalPlayerScore,
            $"{(simulation.Game as GameModel)?.GameData.SoloChallengeExtraData?.GoalAbsoluteIndex}"
        );
    }
}
