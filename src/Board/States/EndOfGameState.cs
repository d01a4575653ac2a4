using Lexaloo.Common.States;

namespace Lexaloo.Board;

/// <summary>The game is over, and its result is shown once.</summary>
public sealed class EndOfGameState(GameboardUIStateCoordinator coordinator) : StateHandlerBase<GameboardUIState>
{
    public override GameboardUIState State => GameboardUIState.EndOfGame;

    protected override bool OnEnter()
    {
        if (coordinator.OpenEndOfGame() is not { IsClosed: false } dialog)
        {
            ChangeState(GameboardUIState.Idle);
            return false;
        }
        LeaveWith(dialog).DoNotAwait(Log<EndOfGameState>.Instance);
        return true;
    }

    // Else idling would lead here again.
    protected override void OnExit()
    {
        coordinator.MarkGameOverAsSeen();
        base.OnExit();
    }

    private async Task LeaveWith(DialogController dialog)
    {
        await dialog.WhenClosed;
        if (coordinator.State == State)
            ChangeState(GameboardUIState.Idle);
    }
}
