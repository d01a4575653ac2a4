namespace Lexaloo.Board;

/// <summary>The opponent's move is shown. Then the player has seen it.</summary>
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
