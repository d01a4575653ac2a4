/*
 * Keeps one letter, its selection flag and a tile look that supplies both label colors and the
 * face. Initialization reads letter and look once; SetSelected later changes only the flag and
 * notifies for that alone.
 */
namespace Lexaloo.Events;

/// <summary>A letter of the wheel, on one of the player's own tiles.</summary>
public sealed class WordWheelTileViewModel : ViewModelBase
{
    private TileStyleLook _look;

    public string Letter { get; private set; } = "";

    public bool IsSelected { get; private set; }

    public IAssetRef<Sprite>? TilesetAssetId => _look.Face;

    public Color? LetterLabelColor => _look.Letters;

    public Color? PointsLabelColor => _look.Letters;

    internal void SetSelected(bool isSelected)
    {
        IsSelected = isSelected;
        NotifyPropertyChanged(nameof(IsSelected));
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        Letter = (string)data[0]!;
        base.InitializeInternal(parent, data);
        // The style is read here only, so a style changed afterwards shows once the tile is
        // initialized again.
        _look = TileStyleLook.Of(ModelRoot.CustomTilesManager.GetShownStyle(game: null, isLocalPlayer: true));
        NotifyEverything();
    }
}
