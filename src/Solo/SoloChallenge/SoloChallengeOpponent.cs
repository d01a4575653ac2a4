/*
 * Gives solo games their bot and counts its moves. MakeBot gathers the words, the bot's
 * configuration and two figures about the player before the bot thinks, and Knowledge carries
 * those figures in place of the managers. OnMove then reports the move that was chosen, together
 * with the best score the bot had found.
 */
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Opponents;

namespace Lexaloo.Solo;

/// <summary>Moves for the opponents of solo games.</summary>
public sealed class SoloChallengeOpponent(
    GameboardManager gameboard,
    MovesManager moves,
    PlayerStatsManager statistics,
    SoloChallengeManager solo,
    IExvoManager experiments,
    Random random
) : BotOpponent(gameboard, moves, experiments, random)
{
    protected override bool PlaysIn(GameModel game) => game.IsSoloSeries;

    protected override Bot MakeBot(GameModel game)
    {
        // The losses are looked up only when sequence, ladder and goal are all known; if one is
        // missing, they count as 0.
        var known = new Knowledge(
            statistics.GetLoggedInUserAverageMoveScore(),
            game.GameData
                is {
                    SoloChallengeExtraData.ChallengeSequenceId: { } sequence,
                    ChallengeId: { } ladder,
                    GoalIndex: { } goal
                }
                ? solo.GetNumLossesInGoalBeforeFirstWin(sequence, ladder, goal)
                : 0
        );
        var (words, learns) = WordsFor(game);
        var config = new SoloChallengeBotConfig(game.GameData.BotConfig ?? new GameDataBotConfig(), learns, words);
        // One record stands in for both managers, hence it is passed twice.
        var bot = new SoloChallengeBot(config, known, known);
        bot.InitializeRules();
        return bot;
    }

    protected override void OnMove(GameModel game, GameSimulation simulation, MoveData move, Bot bot)
    {
        SoloChallengeTaxonomy.TrackCascMove(game, move, simulation);
        // The cast holds because MakeBot makes no other kind of bot.
        SoloChallengeTaxonomy.TrackMaxPotentialMove(game, move, ((SoloChallengeBot)bot).GetHighestScore());
    }

    /// <summary>What he may know of the player while he thinks on another thread.</summary>
    private sealed record Knowledge(float AverageScore, int Losses) : IPlayerStatsManager, ISoloChallengeManager
    {
        public float? GetLoggedInUserAverageMoveScore() => AverageScore;

        /// <summary>
        /// The ids are ignored, since the number was already looked up for this game's goal.
        /// </summary>
        public int GetNumLossesInGoalBeforeFirstWin(int sequenceId, int challengeId, int goalIndex) => Losses;
    }
}
