using Lexaloo.Common.States;

namespace Lexaloo.Board;

/// <summary>Shares a state that ends when the player leaves the board.</summary>
public sealed class GameboardUIStateInactiveHandler(GameboardUIState state)
    : EventStateHandler<GameboardUIState, WillNavigateEvent>
{
    public override GameboardUIState State => state;

    protected override GameboardUIState NextState => GameboardUIState.Inactive;

    public override void OnEvent(WillNavigateEvent eventData)
    {
        if (eventData.IsChangingFromRoot(NavigationRoot.Gameboard))
            base.OnEvent(eventData);
    }
}
