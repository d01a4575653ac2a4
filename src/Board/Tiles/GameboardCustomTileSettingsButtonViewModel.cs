namespace Lexaloo.Board;

/// <summary>Leads to the tile styles, and shows the one that the player wears in this game.</summary>
public sealed class GameboardCustomTileSettingsButtonViewModel
    : ViewModelBase,
        IEventSubscriber<TileStyleChangedEvent>,
        IEventSubscriber<CustomTileButtonPressedWithNoTileStylesEvent>
{
    private TileStyleLook _look;

    /// <summary>None for the game's own tiles.</summary>
    public IAssetRef<Sprite>? TilesetAssetId => _look.Face;

    public Color? LetterLabelColor => _look.Letters;

    public Color? PointsLabelColor => _look.Letters;

    /// <summary>How to come by tile styles, for who has none.</summary>
    public TooltipData NoStylesTooltip { get; private set; } = TooltipData.Hide;

    public void OnEvent(TileStyleChangedEvent eventData)
    {
        var game = ModelRoot.GameboardManager.GameSimulation?.Game as GameModel;
        _look = TileStyleLook.Of(ModelRoot.CustomTilesManager.GetShownStyle(game, isLocalPlayer: true));
        NotifyEverything();
    }

    public void OnEvent(CustomTileButtonPressedWithNoTileStylesEvent eventData)
    {
        NoStylesTooltip = TooltipData.Show;
        NotifyPropertyChanged(nameof(NoStylesTooltip));
    }

    protected override void HandleModelRootReady() => Initialize();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<TileStyleChangedEvent>(this);
        Events.Add<CustomTileButtonPressedWithNoTileStylesEvent>(this);
        OnEvent(TileStyleChangedEvent.Instance);
    }
}
