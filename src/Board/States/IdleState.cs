using Lexaloo.Common.States;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using static Lexaloo.Board.GameboardUIState;

namespace Lexaloo.Board;

/// <summary>The board is the player's. What is played leads on to its animation.</summary>
public class IdleState(GameboardUIStateCoordinator coordinator)
    : EventStateHandler<GameboardUIState, SimulationChangedEvent>
{
    public override GameboardUIState State => Idle;

    protected override GameboardUIState NextState => Idle;

    public override void OnEvent(SimulationChangedEvent eventData)
    {
        if (eventData.Simulation != coordinator.Simulation)
            return;
        switch (eventData.SimulationUpdateReason)
        {
            case SimulationUpdateReason.GameOver:
                if ((FindUnseenMove() ?? FindNextState()) is { } next)
                    ChangeState(next);
                break;
            case SimulationUpdateReason.OpponentMadeMove:
                ChangeState(AnimatingOpponentMove);
                break;
            case SimulationUpdateReason.PlayerMadeMove:
                ChangeState(
                    coordinator.Simulation.LastMoveHistory?.MoveType == MoveType.Resign ? Resigning : AnimatingMove
                );
                break;
        }
    }

    protected override bool OnEnter()
    {
        base.OnEnter();
        if ((FindUnseenMove() ?? FindNextState()) is not { } next)
            return true;
        ChangeState(next);
        return false;
    }

    /// <summary>Also the one that ends the game is shown before the result.</summary>
    private GameboardUIState? FindUnseenMove() =>
        coordinator.ShouldAnimateOpponentMoveOnEnterIdle && MoveUtils.HasUnSeenOpponentMove(coordinator.Simulation)
            ? AnimatingOpponentMove
            : null;

    /// <returns>None when the player may act, since he has seen all, and when he has come to talk.</returns>
    protected virtual GameboardUIState? FindNextState() =>
        coordinator.Simulation.ShouldShowEndOfGameDialog()
        && !coordinator.GameboardState.GameboardNavigationRouteParameters.ShowChat
            ? EndOfGame
            : null;
}
