/*
 * Carries the outcome of a simulation to the managers: a game out of sync is reported to
 * IGamesManager, while an end or a declined invitation goes to IMovesManager. The simulation
 * itself is changed on the spot, before any answer arrives. Reporting and sending need a
 * GameModel; for another kind of game they are left out.
 */
using Brisko.Core.QLogger;
using Lexaloo.Common.CrashReports;
using Lexaloo.Common.Tasks;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Record;

namespace Lexaloo.Game;

/// <summary>What a simulation finds out, and others have to know.</summary>
public static class SimulationInteractionExtensions
{
    /// <summary>Replays what is new; a game that doesn't add up is fetched anew.</summary>
    /// <returns>Whether there was anything new.</returns>
    public static bool StepToLastMoveAndCheckSimulation(this GameSimulation simulation, IGamesManager games)
    {
        var hasAdvanced = simulation.StepToLastMove();
        // Looked at only when no step was made. After an advance the caller gets true, and nothing
        // is marked in this call.
        if (!hasAdvanced && simulation.IsOutOfSync)
            simulation.MarkGame(games);
        return hasAdvanced;
    }

    /// <summary>Ends the game when its rules say so and nobody has yet.</summary>
    /// <returns>Whether the end was sent.</returns>
    public static bool MakeGameOverMoveAsNeeded(
        this GameSimulation simulation,
        IGamesManager games,
        IMovesManager moves
    )
    {
        if (simulation.IsOutOfSync || simulation.IsGameOver || GameMode.Of(simulation.Game.GameType).IsEndedByBackend)
            return false;
        // Read later as a MoveTypeCode. Null, when there is no such move, matches none of the
        // codes.
        var lastCode = simulation.Game.GetMoveAtMoveIndex(simulation.LastTurnIndex)?.FromX;
        // Not a mere question: it also marks the simulation as over, which stays so even where
        // false is returned below.
        if (simulation.CheckAndMarkGameAsOver())
        {
            // A last move that is itself a draw, game over, decline or resignation has ended the
            // game already, so no second end is sent.
            if (IsGameEnding(lastCode) || simulation.Game is not GameModel game)
                return false;
            // Nobody waits for the answer: true means that sending was started, not that the back
            // end accepted the end.
            moves
                .SendMove(game, simulation.CreateGameOverMove(), sendGameOverMove: false)
                .DoNotAwait(Log<GameSimulation>.Instance);
            return true;
        }
        // Here the rules see no end. If the last move says draw or game over all the same, the two
        // contradict each other and the game is marked out of sync.
        if (!IsDrawOrGameOver(lastCode))
            return false;
        const string Problem = "Game is already over, cannot make game over move";
        CrashReporter.LeaveBreadcrumb("ERROR", Problem);
        Log<GameSimulation>.Info(Problem);
        simulation.MarkGame(games);
        return false;
    }

    /// <returns>Whether the back end accepted it.</returns>
    public static Task<bool> DeclineGameInvite(this IMovesManager moves, GameSimulation simulation)
    {
        if (simulation.Game is not GameModel game)
            return Task.FromResult(false);
        var move = simulation.CreateDeclineInviteMove();
        // Happens before the back end answers; a refusal doesn't take the decline back here.
        simulation.MakeDeclineMove(simulation.LocalPlayerIndex);
        return moves.SendMove(game, move, sendGameOverMove: false);
    }

    private static bool IsGameEnding(int? code) =>
        IsDrawOrGameOver(code) || (MoveTypeCode?)code is MoveTypeCode.Decline or MoveTypeCode.Resign;

    private static bool IsDrawOrGameOver(int? code) =>
        (MoveTypeCode?)code is MoveTypeCode.Draw or MoveTypeCode.GameOver;

    private static void MarkGame(this GameSimulation simulation, IGamesManager games)
    {
        if (simulation.Game is GameModel game)
            games.MarkGameOutOfSync(game, GameOOSStatus.FailedSimulation);
    }
}
