using Lexaloo.Common.States;

namespace Lexaloo.Board;

/// <summary>The game is over, and its result is shown once.</summary>
public sealed class EndOfGameState(GameboardUIStateCoordinator coordinator) : StateHandlerBase<GameboardUIState>
{
    private bool _hasOpened;

    public override GameboardUIState State => GameboardUIState.EndOfGame;

    protected override bool OnEnter()
    {
        _hasOpened = false;
        if (coordinator.WhenStickerShown() is { IsCompleted: false } sticker)
        {
            OpenAfter(sticker).DoNotAwait(Log<EndOfGameState>.Instance);
            return true;
        }
        return Open();
    }

    // Else idling would lead here again. Whoever has left while a sticker played comes back for the result.
    protected override void OnExit()
    {
        if (_hasOpened)
            coordinator.MarkGameOverAsSeen();
        base.OnExit();
    }

    private async Task OpenAfter(Task sticker)
    {
        await sticker;
        if (coordinator.State == State)
            Open();
    }

    /// <returns>Whether there is a result to look at.</returns>
    private bool Open()
    {
        _hasOpened = true;
        if (coordinator.OpenEndOfGame() is not { IsClosed: false } dialog)
        {
            ChangeState(GameboardUIState.Idle);
            return false;
        }
        LeaveWith(dialog).DoNotAwait(Log<EndOfGameState>.Instance);
        return true;
    }

    private async Task LeaveWith(DialogController dialog)
    {
        await dialog.WhenClosed;
        if (coordinator.State == State)
            ChangeState(GameboardUIState.Idle);
    }
}
