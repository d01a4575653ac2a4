namespace Lexaloo.Board;

// Its player's style.
public sealed partial class TileViewModel
    : IEventSubscriber<TileStyleChangedEvent>,
        IEventSubscriber<SettingsUpdatedEvent>
{
    private static readonly Color LetterOfBlank = new(0x7B, 0x3F, 0x0C);

    private TileStyleLook _look;

    /// <summary>Shows the tile where its style has tiles that move.</summary>
    [Set, RequireField]
    public UIDeluxeTileSpawnBinder? DeluxeTileSpawnBinder { get; set; }

    public bool IsUsingDeluxeTileset => DeluxeTileToSpawn is not null;

    public IAssetRef<SceneObject>? DeluxeTileToSpawn { get; private set; }

    public IAssetRef<Sprite>? TilesetAssetId => _look.Face;

    /// <summary>That of a blank is fainter.</summary>
    public Color? LetterLabelColor =>
        ArePointsVisible ? _look.Letters
        : _look.Letters is { } color ? color.WithAlpha(0.85f)
        : LetterOfBlank;

    public Color? PointsLabelColor => _look.Letters;

    /// <summary>A tile with a style of its own keeps it, and gets a rim.</summary>
    public bool IsChosenInStyle => IsChosen && _look.Face is not null;

    public bool IsChosenInPlain => IsChosen && _look.Face is null;

    public void OnEvent(TileStyleChangedEvent eventData) => UpdateStyle();

    /// <summary>Tiles may lie still from now on, or move again.</summary>
    public void OnEvent(SettingsUpdatedEvent eventData) => UpdateStyle();

    private void UpdateStyle()
    {
        var game = _gameboardState!.Simulation.Game as GameModel;
        var styles = ModelRoot.Find<CustomTilesManager>();
        var style = styles?.GetShownStyle(game, isLocalPlayer: true);
        var (look, deluxe) = (TileStyleLook.Of(style), TileStyleLook.GetDeluxeTileOnBoard(style, styles));
        // Often it is the opponent's tiles that change, or those of another game.
        if (look == _look && Equals(deluxe, DeluxeTileToSpawn))
            return;
        (_look, DeluxeTileToSpawn) = (look, deluxe);
        NotifyPropertyChanged(nameof(IsUsingDeluxeTileset));
        NotifyPropertyChanged(nameof(DeluxeTileToSpawn));
        NotifyPropertyChanged(nameof(TilesetAssetId));
        NotifyPropertyChanged(nameof(LetterLabelColor));
        NotifyPropertyChanged(nameof(PointsLabelColor));
        NotifyPlace();
    }

    private void UpdateDeluxeTileAnimationState(DeluxeTileAnimationState state)
    {
        if (IsUsingDeluxeTileset)
            DeluxeTileSpawnBinder!.UpdateAnimationState(state);
    }
}
