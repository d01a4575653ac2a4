using Lexaloo.Common.CrashReports;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Search;

namespace Lexaloo.Board;

/// <summary>
/// Moves for the opponents of a mode. He plays the game as the back end would know it, and his move then comes to the board
/// like anybody else's.
/// </summary>
public abstract class BotOpponent(
    GameboardManager gameboard,
    MovesManager moves,
    IExvoManager experiments,
    Random random
)
{
    private const int CommonWords = 1;

    /// <summary>It is his turn, and everything before it is at the back end.</summary>
    public bool IsToMove(GameModel game) =>
        game
            is {
                IsOutOfSync: false,
                IsGameOver: false,
                IsLocalPlayersTurn: false,
                IsWaitingForDesperateBuyDecision: false
            }
        && !game.HasPendingActions()
        && PlaysIn(game);

    /// <returns>Whether the move counts.</returns>
    public async Task<bool> PlayTurn(GameModel game)
    {
        var turn = game.Moves.Count;
        if (
            await gameboard.PreloadGame(game, showErrorDialogs: false) is not { IsGameOver: false } simulation
            || MakeBot(game) is not { } bot
        )
            return false;
        // Whoever buys another move has the opponent's turn too.
        var passes = game.GameData.UsedDesperateBuy;
        PossibleMove? found = null;
        if (!passes)
            await GameSimulationFactory.LookAside(game, board => found = bot.FindMove(board));
        if (game.Moves.Count != turn || !IsToMove(game))
            return false;
        var opponent = game.Opponent!.HqxId;
        var move =
            found is not null ? bot.ApplyMove(found, simulation, opponent, out _)
            : !passes && bot.CanSwap(simulation) ? bot.PlaySwap(simulation, random, out _)
            : bot.PlayPass(simulation, out _);
        move.UserId = opponent;
        CrashReporter.LeaveBreadcrumb("BOT_MOVE", $"Bot move automated for game {game.Id} on index {move.MoveIndex}");
        OnMove(game, simulation, move, bot);
        return await moves.SendMove(game, move, simulation.CheckAndMarkGameAsOver());
    }

    /// <summary>The game is one of his mode, and goes on.</summary>
    protected abstract bool PlaysIn(GameModel game);

    /// <returns>None for a game that nobody knows any more.</returns>
    protected abstract Bot? MakeBot(GameModel game);

    /// <summary>The words that he begins with, and whether he learns more when he finds none to play.</summary>
    protected (int Subset, bool Learns) WordsFor(GameModel game) =>
        experiments.GetOptimization(ExvoOptimizations.SoloSeriesWordList) is { } rules
        && rules.IsOn("word_list_feature_enabled")
            ? (rules.GetOrDefaultVariable($"starting_subset_bot_{game.GameData.GoalIndex}", CommonWords), true)
            : (CommonWords, false);

    /// <summary>He has moved, and the back end is about to hear of it.</summary>
    protected virtual void OnMove(GameModel game, GameSimulation simulation, MoveData move, Bot bot) { }
}
