using Lexaloo.Common.States;

namespace Lexaloo.Board;

/// <summary>The back end hears whether the player wants another move. What becomes of the game depends on its answer.</summary>
public sealed class BotAnswerState(BotUIStatesCoordinator coordinator) : StateHandlerBase<GameboardUIState>
{
    private PlayerWait? _wait;

    public override GameboardUIState State => GameboardUIState.WaitingForReload;

    protected override bool OnEnter()
    {
        coordinator.IsWaitingForAnswer.Changed += LeaveWhenAnswered;
        _wait = coordinator.Tools.Dialogs.Waits.Begin();
        LeaveWhenAnswered(null, null);
        return true;
    }

    protected override void OnExit()
    {
        coordinator.IsWaitingForAnswer.Changed -= LeaveWhenAnswered;
        _wait?.Dispose();
        _wait = null;
        base.OnExit();
    }

    private void LeaveWhenAnswered(object? sender, EventArgs? e)
    {
        if (!coordinator.IsWaitingForAnswer.Value)
            ChangeState(GameboardUIState.Idle);
    }
}
