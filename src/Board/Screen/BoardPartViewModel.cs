using Lexaloo.Simulation;

namespace Lexaloo.Board;

/// <summary>
/// Lies on a board, and knows the game that is played there. It hears of its own board only: the next one may come while
/// this one leaves.
/// </summary>
public abstract class BoardPartViewModel : ViewModelBase, IEventSubscriber<GameboardUIStateChangedEvent>
{
    protected GameboardViewModel? Gameboard => field ??= Object.Above<GameboardViewModel>();

    protected GameSimulation? Simulation => Gameboard?.Simulation;

    protected GameModel? Game => Simulation?.Game as GameModel;

    void IEventSubscriber<GameboardUIStateChangedEvent>.OnEvent(GameboardUIStateChangedEvent eventData)
    {
        if (eventData.Board == Gameboard?.GameboardState)
            TakeState(eventData);
    }

    /// <summary>The board does something else now.</summary>
    protected virtual void TakeState(GameboardUIStateChangedEvent change) { }

    protected override void HandleModelRootReady() => Initialize();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<GameboardUIStateChangedEvent>(this);
    }
}
