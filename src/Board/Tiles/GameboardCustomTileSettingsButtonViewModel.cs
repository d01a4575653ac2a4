namespace Lexaloo.Board;

/// <summary>Leads to the tile styles, and shows the one that the player wears in this game.</summary>
public sealed class GameboardCustomTileSettingsButtonViewModel : ViewModelBase, IEventSubscriber<TileStyleChangedEvent>
{
    private TileStyleLook _look;

    /// <summary>None for the game's own tiles.</summary>
    public IAssetRef<Sprite>? TilesetAssetId => _look.Face;

    public Color? LetterLabelColor => _look.Letters;

    public Color? PointsLabelColor => _look.Letters;

    public void OnEvent(TileStyleChangedEvent eventData)
    {
        var game = ModelRoot.GameboardManager.GameSimulation?.Game as GameModel;
        _look = TileStyleLook.Of(ModelRoot.CustomTilesManager.GetShownStyle(game, isLocalPlayer: true));
        NotifyEverything();
    }

    protected override void HandleModelRootReady() => Initialize();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<TileStyleChangedEvent>(this);
        OnEvent(TileStyleChangedEvent.Instance);
    }
}
