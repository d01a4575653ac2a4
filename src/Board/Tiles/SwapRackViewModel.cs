using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Board;

/// <summary>
/// The player taps the tiles to give back: they rise out of the rack. The board waits in the shade meanwhile.
/// </summary>
public sealed class SwapRackViewModel : ViewModelBase
{
    private GameboardViewModel? _gameboardViewModel;

    public int Count => State?.GetTilesOnSwapRack().Count ?? 0;

    public bool EnableSwapButton => Count > 0;

    /// <summary>What the button says.</summary>
    public string TextKey =>
        Count switch
        {
            0 => "gb_swap",
            1 => "gb_swap_one",
            _ => "gb_swap_many",
        };

    /// <summary>Who plays after a swap.</summary>
    public string OpponentName => _gameboardViewModel?.Game?.Opponent?.DisplayName ?? "";

    private GameboardState? State => _gameboardViewModel?.GameboardState;

    /// <summary>Chooses a tile, or no more.</summary>
    public void Toggle(int tileIndex)
    {
        var tile = State!.Tiles[tileIndex].Value;
        var slot = tile.RackPosition ?? tile.SwapRackPosition;
        State.MoveTileToRack(tileIndex, isSwapRack: tile.IsOnRack, slot, TileAction.Shifted);
        Notify();
    }

    public void OnSwapMoveClicked()
    {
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
        for (var index = 0; index < GameboardState.TileCount; index++)
        {
            if (State!.Tiles[index].Value.IsOnSwapRack)
                Toggle(index);
        }
        Leave();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        _gameboardViewModel = parent as GameboardViewModel;
        Notify();
    }

    private void Leave() => _gameboardViewModel!.SetActiveSwapRack(null);

    private void Notify()
    {
        NotifyPropertyChanged(nameof(Count));
        NotifyPropertyChanged(nameof(EnableSwapButton));
        NotifyPropertyChanged(nameof(TextKey));
        NotifyPropertyChanged(nameof(OpponentName));
    }
}
