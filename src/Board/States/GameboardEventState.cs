using Lexaloo.Common.States;

namespace Lexaloo.Board;

/// <summary>Waits for a moment of the board screen.</summary>
public class GameboardEventState<TEvent>(GameboardUIState state, GameboardUIState nextState)
    : EventStateHandler<GameboardUIState, TEvent>
    where TEvent : class, IEvent
{
    public override GameboardUIState State => state;

    protected override GameboardUIState NextState => nextState;
}
