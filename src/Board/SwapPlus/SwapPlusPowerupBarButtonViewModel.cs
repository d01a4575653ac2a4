using Lexaloo.App;

namespace Lexaloo.Board;

/// <summary>Has the player choose tiles to exchange, and he plays on.</summary>
public sealed class SwapPlusPowerupBarButtonViewModel : PowerupButtonBaseViewModel
{
    public override bool IsEnabled => GameboardState?.Simulation.IsLocalPlayersTurn == true && Obstacle == default;

    public override bool ShowActivatedArrow => GameboardState?.Simulation.IsSwapPlusUsedThisTurn == true;

    public override bool ShowPowerupPlusAvailableArrow => IsEnabled && ShowActivatedArrow;

    public override int CoinCost =>
        ShowActivatedArrow ? ModelRoot.SwapPlusManager.GetSwapPlusSuperchargeCoinCost() : base.CoinCost;

    public override string UnavailableKey =>
        GameboardState!.Simulation.IsLocalPlayersTurn
            ? Obstacle switch
            {
                SwapPlusErrorCodes.NotEnoughTilesInBag => "gb_swap_plus_no_tiles",
                SwapPlusErrorCodes.OpponentSwapPlusUnsupported => "gb_swap_plus_old_opponent",
                _ => "gb_swap_plus_used",
            }
            : base.UnavailableKey;

    protected override PowerupType PowerupType => PowerupType.SwapPlus;

    protected override int RemainingUses => ModelRoot.SwapPlusManager.SwapPlusInventoryCount;

    private SwapPlusErrorCodes Obstacle =>
        ModelRoot.SwapPlusManager.GetErrorCodeForDisablingSwapPlusButton(GameboardState!);

    protected override void HandleTap() =>
        (ParentViewModel as GameboardViewModel)?.ShowSwapRack(
            ShowActivatedArrow ? SwapRackKind.SwapPlusSupercharge : SwapRackKind.SwapPlus
        );
}
