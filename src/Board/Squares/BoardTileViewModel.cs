using Lexaloo.Simulation.Board;

namespace Lexaloo.Board;

/// <summary>A square of the board: what it multiplies, and the colour that a power-up gives it.</summary>
public sealed class BoardTileViewModel : ViewModelBase
{
    private TileColorStatus _wordRadarStatus;
    private TileColorStatus _wordClueStatus;

    /// <summary>Shows the square by itself, where the board isn't drawn as a whole.</summary>
    [Set]
    public Picture? TileBackground { get; set; }

    /// <summary>The pictures of all squares, for that.</summary>
    [Set]
    public SpriteAtlas? Pictures { get; set; }

    public BoardBonusTileType BonusTileType
    {
        get;
        set
        {
            field = value;
            TileBackground?.Sprite = Pictures?.Find(BoardTileSprites.NameOf(value));
            NotifyPropertyChanged(nameof(BonusTileType));
            (ParentViewModel as BoardViewModelBase)?.BoardTileTypeChanged();
        }
    }

    /// <summary>The clue to a word goes before the radar.</summary>
    public TileColorStatus TileColorStatus =>
        _wordClueStatus != TileColorStatus.None ? _wordClueStatus : _wordRadarStatus;

    public void SetWordRadarStatus(TileColorStatus status) => SetStatus(ref _wordRadarStatus, status);

    public void SetWordClueStatus(TileColorStatus status) => SetStatus(ref _wordClueStatus, status);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments<BoardBonusTileType>(data, out var type))
            return;
        base.InitializeInternal(parent, data);
        BonusTileType = type;
    }

    private void SetStatus(ref TileColorStatus known, TileColorStatus status)
    {
        var before = TileColorStatus;
        known = status;
        if (TileColorStatus == before)
            return;
        NotifyPropertyChanged(nameof(TileColorStatus));
        (ParentViewModel as BoardViewModelBase)?.BoardTileColorChanged();
    }
}
