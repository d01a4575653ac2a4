namespace Lexaloo.Board;

/// <summary>The opponent's move is shown, and the player may think about his tiles. Then he has seen it.</summary>
public sealed class AnimatingOpponentMoveState(GameboardUIStateCoordinator coordinator, GameboardUIState nextState)
    : GameboardEventState<GameboardTriggerEvent.PostMoveAnimationComplete>(
        GameboardUIState.AnimatingOpponentMove,
        nextState
    )
{
    protected override void OnExit()
    {
        coordinator.MarkLastMoveAsSeen();
        base.OnExit();
    }
}
