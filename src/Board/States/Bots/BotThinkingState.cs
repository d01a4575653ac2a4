/*
 * Runs the opponent's turn as a loop: wait out the chosen time, send what is pending, have a move
 * played if one is still due, then leave for Idle once the move is received and nothing covers the
 * board. Events about the simulation, the games and dialogs repeat that last check, and a lost
 * connection leads to ThinkingOffline.
 */
using Lexaloo.Common.States;

namespace Lexaloo.Board;

/// <summary>
/// The opponent takes his time, and then moves. The player sees it once nothing covers the board. What couldn't be sent is
/// tried again each time.
/// </summary>
public sealed class BotThinkingState(BotUIStatesCoordinator coordinator)
    : StateHandlerBase<GameboardUIState>,
        IEventSubscriber<SimulationChangedEvent>
{
    private readonly EventSubscriptions _events = new();
    /// <summary>
    /// Goes up on entering and on leaving, so a loop that wakes with an older number knows its
    /// visit is over. Entering gives 1, leaving 2, entering again 3: the first loop still holds 1
    /// and returns.
    /// </summary>
    private int _visit;
    private bool _hasThought;

    public override GameboardUIState State => GameboardUIState.Thinking;

    public void OnEvent(SimulationChangedEvent eventData)
    {
        if (eventData.Simulation == coordinator.Simulation && coordinator.Simulation.IsGameOver)
            ChangeState(GameboardUIState.Idle);
        else
            LeaveWhenDone();
    }

    protected override bool OnEnter()
    {
        _events.Add<SimulationChangedEvent>(this);
        _events.Add<GamesUpdatedEvent>(LeaveWhenDone);
        _events.Add<DialogClosedEvent>(LeaveWhenDone);
        coordinator.Tools.IsOnline.Changed += OnConnectionChanged;
        // Has to come before Think, which runs straight into WaitForTimer and reads the seconds
        // there.
        coordinator.ChooseThinkingTime();
        _hasThought = false;
        Think(++_visit).DoNotAwait(Log<BotThinkingState>.Instance);
        return true;
    }

    protected override void OnExit()
    {
        _visit++;
        _events.End();
        coordinator.Tools.IsOnline.Changed -= OnConnectionChanged;
        base.OnExit();
    }

    private async Task Think(int visit)
    {
        while (true)
        {
            await coordinator.WaitForTimer();
            if (visit != _visit)
                return;
            _hasThought = true;
            await coordinator.SendMoves();
            if (visit == _visit && coordinator.IsAnswerDue)
                await coordinator.PlayOpponentsTurn();
            if (visit != _visit)
                return;
            LeaveWhenDone();
        }
    }

    private void LeaveWhenDone()
    {
        if (_hasThought && coordinator is { IsOpponentsMoveReceived: true, IsCovered: false })
            ChangeState(GameboardUIState.Idle);
    }

    private void OnConnectionChanged(object? sender, EventArgs? e)
    {
        if (!coordinator.Tools.IsOnline.Value)
            ChangeState(GameboardUIState.ThinkingOffline);
    }
}
