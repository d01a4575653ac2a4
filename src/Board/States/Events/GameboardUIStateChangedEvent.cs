namespace Lexaloo.Board;

public sealed record GameboardUIStateChangedEvent(GameboardUIState PreviousState, GameboardUIState NextState) : IEvent;
