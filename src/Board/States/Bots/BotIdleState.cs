namespace Lexaloo.Board;

/// <summary>The board is the player's, unless the opponent or an offer comes first.</summary>
public sealed class BotIdleState(BotUIStatesCoordinator coordinator) : IdleState(coordinator)
{
    protected override GameboardUIState? FindNextState() => coordinator.FindNextState();
}
