/*
 * Lifts the UIState hold on reloading the rack from entry to exit, while the base class waits for
 * PostMoveAnimationComplete.
 */
namespace Lexaloo.Board;

/// <summary>The player's move is shown, and new tiles may come meanwhile.</summary>
public sealed class AnimatingMoveState(GameboardUIStateCoordinator coordinator, GameboardUIState nextState)
    : GameboardEventState<GameboardTriggerEvent.PostMoveAnimationComplete>(GameboardUIState.AnimatingMove, nextState)
{
    protected override bool OnEnter()
    {
        // Must be undone in OnExit, or the rack could still reload in later states.
        coordinator.TileRackUIStateCoordinator.CanReload.Enable(ReloadDisabler.UIState);
        return base.OnEnter();
    }

    protected override void OnExit()
    {
        coordinator.TileRackUIStateCoordinator.CanReload.Disable(ReloadDisabler.UIState);
        base.OnExit();
    }
}
