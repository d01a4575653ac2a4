using Lexaloo.Simulation.Board;

namespace Lexaloo.Board;

/// <summary>All stickers of the player, one of which may go with the word on the board.</summary>
public sealed class StickersDrawerViewModel : DialogViewModelBase, IStickerPicker
{
    [Set, RequireField]
    public Camera? Camera { get; set; }

    /// <summary>Holds the word that gets the sticker, where it lies on the board.</summary>
    [Set, RequireField]
    public Box? Highlight { get; set; }

    [Set, RequireField]
    public SceneObject? HighlightTileReference { get; set; }

    public IReadOnlyList<StickersModel> Stickers { get; private set; } = [];

    /// <summary>There is no word to which one could go.</summary>
    public bool ShowWarning { get; private set; }

    public TooltipData ShowFtue { get; private set; } = TooltipData.Hide;

    public bool OnStickerSelected(StickersModel sticker)
    {
        if (!ModelRoot.StickersManager.AttachStickerToMove(sticker))
            return false;
        Close();
        return true;
    }

    public bool IsSelected(StickersModel sticker) => sticker.StickerId == ModelRoot.StickersManager.SelectedSticker;

    public override void TweenInComplete()
    {
        StickersTaxonomy.TrackStickerDrawerViewed(!ShowWarning, ShowWarning ? "invalid_word" : "");
        var introduction = ModelRoot.StickersUIManager;
        if (ShowWarning || introduction.CurrentFtueStep != StickersFtueStep.SelectSticker)
            return;
        introduction.CurrentFtueStep = StickersFtueStep.PressPlay;
        StickersTaxonomy.TrackStickersFtueViewed("open_drawer");
        ShowFtue = TooltipData.Show();
        NotifyPropertyChanged(nameof(ShowFtue));
    }

    public override void WillClose()
    {
        Highlight!.Object.Active = false;
        // Who has chosen none isn't told to play it.
        if (
            ModelRoot.StickersManager.SelectedSticker == ""
            && ModelRoot.StickersUIManager is { CurrentFtueStep: StickersFtueStep.PressPlay } introduction
        )
            introduction.CurrentFtueStep = StickersFtueStep.None;
    }

    /// <param name="data">The board, and what is played on it.</param>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments<BoardViewModel, GameboardState>(data, out var board, out var state))
            return;
        base.InitializeInternal(parent, data);
        Stickers = [.. ModelRoot.StickersManager.InventoryOrderedOwnedStickers];
        ShowWarning = !ModelRoot.StickersManager.AllowedToPlaceSticker();
        if (!ShowWarning)
            ShowWord(board, state);
        NotifyPropertyChanged(nameof(ShowWarning));
        NotifyPropertyChanged(nameof(Stickers));
    }

    private void ShowWord(BoardViewModel board, GameboardState state)
    {
        if (board.Object.Above<Canvas>()?.Root.Camera is not { } camera)
            return;
        var tiles = new BoardState(state.Simulation.BoardState);
        foreach (var staged in state.GetStagedMove())
            tiles.SetTile(staged);
        Highlight!.LocalScale = board.BoardContainer.LocalScale;
        // On an upright tablet the sheet may reach up to the word, and then lies above it.
        Highlight.Object.Order = 0;
        foreach (var coord in ModelRoot.StickersManager.HighlightSticker())
        {
            var tile = HighlightTileReference!.Clone(Highlight.Object);
            tile.Place.Position = Camera!.ToWorld(camera.ToScreen(board.GetWorldPositionForCoord(coord)));
            tile.Get<HighlightTileViewModel>()!.Initialize(this, [tiles.GetTile(coord)]);
        }
    }
}
