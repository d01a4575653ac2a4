namespace Lexaloo.Board;

/// <summary>After the advertisement the opponent is next, and not the player.</summary>
public sealed class BotShowingAdState(BotUIStatesCoordinator coordinator) : ShowingAdState(coordinator)
{
    protected override GameboardUIState NextNormalState => coordinator.FindNextState() ?? GameboardUIState.Idle;

    protected override GameboardUIState NextEndOfGameState => NextNormalState;
}
