using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Common.Tasks;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Board;

/// <summary>
/// The player taps the tiles to give back: they rise out of the rack. The board waits in the shade meanwhile.
/// </summary>
public sealed class SwapRackViewModel : ViewModelBase
{
    private GameboardViewModel? _gameboardViewModel;
    private SwapRackKind _kind;
    private bool _wasForTurn;

    /// <summary>What was chosen is being paid for, so it can't change.</summary>
    private bool _isBusy;

    public int Count => State?.GetTilesOnSwapRack().Count ?? 0;

    public bool EnableSwapButton => Count > 0 && !_isBusy;

    /// <summary>What the button says.</summary>
    public string TextKey =>
        Count switch
        {
            0 => "gb_swap",
            1 => "gb_swap_one",
            _ => "gb_swap_many",
        };

    public string BodyKey =>
        _kind switch
        {
            SwapRackKind.Swap => "gb_swap_body",
            SwapRackKind.SwapPlus when ModelRoot.SwapPlusManager.HasOne => "gb_swap_plus_body",
            _ => "gb_swap_plus_price_body",
        };

    /// <summary>In coins.</summary>
    public int Price =>
        _kind == SwapRackKind.SwapPlus
            ? ModelRoot.PowerupManager.GetPowerupCost(PowerupType.SwapPlus)
            : ModelRoot.SwapPlusManager.GetSwapPlusSuperchargeCoinCost();

    /// <summary>Who would give up his turn can keep it.</summary>
    public bool OffersToKeepTurn => _wasForTurn && ModelRoot.SwapPlusManager.IsUsable;

    public bool KeepsTurn => _kind != SwapRackKind.Swap;

    /// <summary>Who plays after a swap.</summary>
    public string OpponentName => _gameboardViewModel?.Game?.Opponent?.DisplayName ?? "";

    private GameboardState? State => _gameboardViewModel?.GameboardState;

    /// <summary>Chooses a tile, or no more.</summary>
    public void Toggle(int tileIndex)
    {
        if (_isBusy)
            return;
        var tile = State!.Tiles[tileIndex].Value;
        var slot = tile.RackPosition ?? tile.SwapRackPosition;
        State.MoveTileToRack(tileIndex, isSwapRack: tile.IsOnRack, slot, TileAction.Shifted);
        Notify();
    }

    public void OnKeepTurnClicked()
    {
        if (_isBusy)
            return;
        _kind =
            KeepsTurn ? SwapRackKind.Swap
            : State!.Simulation.IsSwapPlusUsedThisTurn ? SwapRackKind.SwapPlusSupercharge
            : SwapRackKind.SwapPlus;
        Notify();
    }

    public void OnSwapMoveClicked()
    {
        if (_kind != SwapRackKind.Swap)
        {
            SwapAndPlayOn().DoNotAwait(Log<SwapRackViewModel>.Instance);
            return;
        }
        switch (ModelRoot.SwapPlusManager.AttemptPlaySwapAndPass(State!))
        {
            case SwapPlusErrorCodes.Success:
                ModelRoot.Find<ISoundSystem>()?.OnAudioEvent("tileSwap");
                Leave();
                break;
            case SwapPlusErrorCodes.NotEnoughTilesInBag:
                ModelRoot.DialogManager.SpawnStandardDialog("SwapNotEnoughTilesDialog");
                break;
        }
    }

    /// <summary>The tiles go back to where they were.</summary>
    public void OnCloseClicked()
    {
        if (_isBusy)
            return;
        for (var index = 0; index < GameboardState.TileCount; index++)
        {
            if (State!.Tiles[index].Value.IsOnSwapRack)
                Toggle(index);
        }
        Leave();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _kind))
            return;
        base.InitializeInternal(parent, data);
        _gameboardViewModel = parent as GameboardViewModel;
        _wasForTurn = _kind == SwapRackKind.Swap;
        Notify();
    }

    private async Task SwapAndPlayOn()
    {
        if (!EnableSwapButton)
            return;
        var state = State!;
        _isBusy = true;
        Notify();
        SwapPlusErrorCodes code;
        try
        {
            code = await (
                _kind == SwapRackKind.SwapPlus
                    ? ModelRoot.SwapPlusManager.AttemptUseSwapPlus(state)
                    : ModelRoot.SwapPlusManager.AttemptPurchaseSwapPlusSuperchargeAsync(state)
            );
        }
        finally
        {
            _isBusy = false;
            Notify();
        }
        if (State != state)
            return;
        switch (code)
        {
            case SwapPlusErrorCodes.Success:
                ModelRoot.Find<ISoundSystem>()?.OnAudioEvent("tileSwap");
                Leave();
                if (_kind == SwapRackKind.SwapPlusSupercharge)
                    ModelRoot.SwapPlusUIManager.HandleUpgraded();
                break;
            case SwapPlusErrorCodes.NotEnoughTilesInBag:
                ModelRoot.DialogManager.SpawnStandardDialog("SwapNotEnoughTilesDialog");
                break;
            case SwapPlusErrorCodes.NotEnoughCoin:
                ModelRoot.PowerupManager.ShowWhereCoinsComeFrom("swap_plus");
                break;
            default:
                OnCloseClicked();
                ModelRoot.DialogManager.SpawnStandardDialog("HelperError");
                break;
        }
    }

    private void Leave() => _gameboardViewModel!.SetActiveSwapRack(null);

    private void Notify()
    {
        NotifyPropertyChanged(nameof(Count));
        NotifyPropertyChanged(nameof(EnableSwapButton));
        NotifyPropertyChanged(nameof(TextKey));
        NotifyPropertyChanged(nameof(OpponentName));
        NotifyPropertyChanged(nameof(BodyKey));
        NotifyPropertyChanged(nameof(OffersToKeepTurn));
        NotifyPropertyChanged(nameof(KeepsTurn));
    }
}
