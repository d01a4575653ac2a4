using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Board;

/// <summary>Takes every move at once, as a back end would that is never far away.</summary>
internal sealed class AcceptedMoves : IMovesManager
{
    public void Commit(GameSimulation.NormalMove move, GameSimulation simulation) =>
        Accept(simulation, move.CreateMoveData(simulation));

    public void Commit(GameSimulation.PassMove move, GameSimulation simulation) =>
        Accept(simulation, move.CreateMoveData(simulation));

    public void Commit(GameSimulation.ResignMove move, GameSimulation simulation) =>
        Accept(simulation, move.CreateMoveData(simulation));

    public void Commit(GameSimulation.SwapMove move, GameSimulation simulation) =>
        Accept(simulation, move.CreateMoveData(simulation));

    public void Commit(GameSimulation.SwapPlusMove move, GameSimulation simulation)
    {
        var game = (GameModel)simulation.Game;
        var step = new PendingPartialMoveData
        {
            MoveIndex = simulation.LastTurnIndex + 1,
            PartialMoveIndex = simulation.PartialMoveCount - 1,
            PartialMoveData = move.CreatePartialMoveData(simulation, PartialMoveType.SwapPlus),
        };
        step.PartialMoveData.Id = $"1_{step.MoveIndex}_{step.PartialMoveIndex}";
        game.AddPendingPartialMove(step);
        game.ConfirmPartialMove(step, null);
        GameEventBus.Instance.Dispatch(new GamesUpdatedEvent(game));
        GameEventBus.Instance.Dispatch(
            new PendingPartialMoveSendSuccessEvent(
                PartialMoveType.SwapPlus,
                game,
                step.MoveIndex,
                step.PartialMoveIndex
            )
        );
    }

    public void Commit(GameSimulation.TileBoostMove move, GameSimulation simulation) =>
        throw new NotSupportedException();

    public Task<bool> SendMove(GameModel game, MoveData move, bool sendGameOverMove)
    {
        Accept(game, move);
        return Task.FromResult(true);
    }

    public static void Accept(GameModel game, MoveData move)
    {
        game.MoveIntermediateStatePartialMoves(move);
        move.Id = move.MoveIndex + 1;
        game.AddMove(move);
        GameEventBus.Instance.Dispatch(new GamesUpdatedEvent(game));
    }

    private static void Accept(GameSimulation simulation, MoveData move) => Accept((GameModel)simulation.Game, move);
}
