/*
 * Opens the offer once navigation has ended, and shows an offline dialog while there is no
 * connection. ShowOffer runs on entry and again at each change of the connection. The state ends
 * when an answer is under way or the simulation of this game changes, and OnExit then closes both
 * dialogs.
 */
using Lexaloo.Common.States;

namespace Lexaloo.Board;

/// <summary>The player has no moves left, and is offered another one. There is one offer, whatever the connection does.</summary>
public sealed class BotOfferState(BotUIStatesCoordinator coordinator)
    : StateHandlerBase<GameboardUIState>,
        IEventSubscriber<SimulationChangedEvent>
{
    private EventHandle<SimulationChangedEvent>? _changed;
    private DialogController? _offer;
    private DialogController? _offline;
    private int _visit;

    public override GameboardUIState State => GameboardUIState.DesperateBuy;

    /// <summary>The game has gone on elsewhere.</summary>
    public void OnEvent(SimulationChangedEvent eventData)
    {
        // The event comes for other games too, which must not end this offer.
        if (eventData.Simulation == coordinator.Simulation)
            ChangeState(GameboardUIState.Idle);
    }

    protected override bool OnEnter()
    {
        GameEventBus.Instance.Subscribe(this, ref _changed);
        coordinator.Tools.IsOnline.Changed += OnConnectionChanged;
        coordinator.IsWaitingForAnswer.Changed += OnAnswered;
        ShowOffer(++_visit).DoNotAwait(Log<BotOfferState>.Instance);
        return true;
    }

    protected override void OnExit()
    {
        _visit++;
        GameEventBus.Instance.Unsubscribe(ref _changed);
        coordinator.Tools.IsOnline.Changed -= OnConnectionChanged;
        coordinator.IsWaitingForAnswer.Changed -= OnAnswered;
        _offer?.Close();
        _offline?.Close();
        (_offer, _offline) = (null, null);
        base.OnExit();
    }

    private async Task ShowOffer(int visit)
    {
        await coordinator.Tools.Navigation.WhenNotNavigating;
        // The player may have left while navigation went on, and a dialog opened now would have no
        // OnExit to close it.
        if (visit != _visit)
            return;
        if (!coordinator.Tools.IsOnline.Value)
        {
            _offline ??= coordinator.ShowOfflineDialog("SoloSeriesOfflineProcessingDialog");
            return;
        }
        _offline?.Close();
        _offline = null;
        // An offer that stayed open while the connection was lost is kept, and only a missing or
        // closed one is opened anew.
        if (_offer.IsNullOrClosed())
            _offer = coordinator.OpenOffer();
    }

    /// <summary>
    /// Passes the current _visit without raising it, so a run still waiting for navigation stays
    /// valid beside this one. The checks in ShowOffer keep the two from opening a dialog twice.
    /// </summary>
    private void OnConnectionChanged(object? sender, EventArgs? e) =>
        ShowOffer(_visit).DoNotAwait(Log<BotOfferState>.Instance);

    private void OnAnswered(object? sender, EventArgs? e)
    {
        if (coordinator.IsWaitingForAnswer.Value)
            ChangeState(GameboardUIState.WaitingForReload);
    }
}
