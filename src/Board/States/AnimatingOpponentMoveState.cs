namespace Lexaloo.Board;

/// <summary>The opponent's move is shown, and the player may think about his tiles. Then he has seen it.</summary>
public sealed class AnimatingOpponentMoveState(GameboardUIStateCoordinator coordinator, GameboardUIState nextState)
    : GameboardEventState<GameboardTriggerEvent.PostMoveAnimationComplete>(
        GameboardUIState.AnimatingOpponentMove,
        nextState
    )
{
    protected override bool OnEnter()
    {
        coordinator.TileRackUIStateCoordinator.CanReload.Enable(ReloadDisabler.UIState);
        return base.OnEnter();
    }

    protected override void OnExit()
    {
        coordinator.TileRackUIStateCoordinator.CanReload.Disable(ReloadDisabler.UIState);
        coordinator.MarkLastMoveAsSeen();
        base.OnExit();
    }
}
