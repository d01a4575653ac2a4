using Lexaloo.Simulation;
using Lexaloo.Simulation.Opponents;

namespace Lexaloo.Solo;

/// <summary>
/// Moves for the opponents of solo games. He plays the game as the back end would know it, and his move then comes to the
/// board like anybody else's.
/// </summary>
public sealed class SoloChallengeOpponent(
    GameboardManager gameboard,
    MovesManager moves,
    PlayerStatsManager statistics,
    SoloChallengeManager solo,
    Random random
)
{
    private const int CommonWords = 1;

    /// <summary>It is his turn, and everything before it is at the back end.</summary>
    public static bool IsToMove(GameModel? game) =>
        game
            is {
                IsSoloSeries: true,
                IsOutOfSync: false,
                IsGameOver: false,
                IsLocalPlayersTurn: false,
                IsWaitingForDesperateBuyDecision: false
            }
        && !game.HasPendingActions();

    /// <returns>Whether the move counts.</returns>
    public async Task<bool> PlayTurn(GameModel game)
    {
        var turn = game.Moves.Count;
        if (await gameboard.PreloadGame(game, showErrorDialogs: false) is not { IsGameOver: false } simulation)
            return false;
        var bot = MakeBot(game);
        // Whoever buys another move has the opponent's turn too.
        var found = turn >= 2 * solo.MovesPerLevel ? null : await Find(bot, simulation);
        if (game.Moves.Count != turn || !IsToMove(game))
            return false;
        var opponent = game.Opponent!.HqxId;
        var move =
            found is not null ? bot.ApplyMove(found, simulation, opponent, out _)
            : turn < 2 * solo.MovesPerLevel && bot.CanSwap(simulation) ? bot.PlaySwap(simulation, random, out _)
            : bot.PlayPass(simulation, out _);
        move.UserId = opponent;
        return await moves.SendMove(game, move, simulation.CheckAndMarkGameAsOver());
    }

#pragma warning disable RS0030 // One search in a hundred would cost a frame.
    private static Task<Simulation.Search.PossibleMove?> Find(Bot bot, GameSimulation simulation) =>
        Task.Run(() => bot.FindMove(simulation));
#pragma warning restore RS0030

    private SoloChallengeBot MakeBot(GameModel game)
    {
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
        var config = new SoloChallengeBotConfig(
            game.GameData.BotConfig ?? new GameDataBotConfig(),
            expandingSubsets: false,
            CommonWords
        );
        var bot = new SoloChallengeBot(config, known, known);
        bot.InitializeRules();
        return bot;
    }

    /// <summary>What he may know of the player while he thinks on another thread.</summary>
    private sealed record Knowledge(float AverageScore, int Losses) : IPlayerStatsManager, ISoloChallengeManager
    {
        public float? GetLoggedInUserAverageMoveScore() => AverageScore;

        public int GetNumLossesInGoalBeforeFirstWin(int sequenceId, int challengeId, int goalIndex) => Losses;
    }
}
