using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Board;

/// <summary>Has the player choose tiles to exchange, and he plays on.</summary>
public sealed class SwapPlusPowerupBarButtonViewModel : PowerupButtonBaseViewModel, IEventSubscriber<GamesUpdatedEvent>
{
    private EventHandle<GamesUpdatedEvent>? _gamesUpdated;

    public override bool IsEnabled => ModelRoot.SwapPlusManager.IsUsable;

    public override bool ShowActivatedArrow => GameboardState?.Simulation.IsSwapPlusUsedThisTurn == true;

    public override bool ShowPowerupPlusAvailableArrow => IsEnabled && ShowActivatedArrow;

    public override int CoinCost =>
        ShowActivatedArrow ? ModelRoot.SwapPlusManager.GetSwapPlusSuperchargeCoinCost() : base.CoinCost;

    public override string UnavailableKey =>
        GameboardState!.Simulation.IsLocalPlayersTurn
            ? ModelRoot.SwapPlusManager.GetErrorCodeForDisablingSwapPlusButton(GameboardState) switch
            {
                SwapPlusErrorCodes.NotEnoughTilesInBag => "gb_swap_plus_no_tiles",
                SwapPlusErrorCodes.OpponentSwapPlusUnsupported => "gb_swap_plus_old_opponent",
                _ => "gb_swap_plus_used",
            }
            : base.UnavailableKey;

    protected override HelperUIManager UIManager => ModelRoot.SwapPlusUIManager;

    protected override PowerupType PowerupType => PowerupType.SwapPlus;

    protected override int RemainingUses => ModelRoot.SwapPlusManager.SwapPlusInventoryCount;

    /// <summary>The game knows of a swap a moment after the board.</summary>
    public void OnEvent(GamesUpdatedEvent eventData)
    {
        if (eventData.Games.Contains(GameboardState?.Simulation.Game))
            NotifyProperties();
    }

    protected override void HandleTap()
    {
        if (!ModelRoot.PowerupManager.IsPaying.Value)
            (ParentViewModel as GameboardViewModel)?.ShowSwapRack(
                ShowActivatedArrow ? SwapRackKind.SwapPlusSupercharge : SwapRackKind.SwapPlus
            );
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        GameEventBus.Instance.Unsubscribe(ref _gamesUpdated);
        GameEventBus.Instance.Subscribe(this, ref _gamesUpdated);
    }

    protected override void OnDestroyed()
    {
        GameEventBus.Instance.Unsubscribe(ref _gamesUpdated);
        base.OnDestroyed();
    }
}
