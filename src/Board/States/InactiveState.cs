using Lexaloo.Common.States;

namespace Lexaloo.Board;

/// <summary>Waits until everything of this board is in its place. One that was left stays as it is when the next one comes.</summary>
public sealed class InactiveState(GameboardState board)
    : EventStateHandler<GameboardUIState, GameboardTriggerEvent.LoadedEvent>
{
    public override GameboardUIState State => GameboardUIState.Inactive;

    protected override GameboardUIState NextState => GameboardUIState.AwaitingGameBoardEntrySequence;

    public override void OnEvent(GameboardTriggerEvent.LoadedEvent eventData)
    {
        if (eventData.Board == board)
            base.OnEvent(eventData);
    }
}
