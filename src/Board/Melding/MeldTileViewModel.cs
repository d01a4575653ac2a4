namespace Lexaloo.Board;

/// <summary>A tile that melts into the board. Those of the opponent lie still.</summary>
public sealed class MeldTileViewModel : TileLetterViewModel
{
    [Set, RequireField]
    public UIDeluxeTileSpawnBinder? DeluxeTileSpawnBinder { get; set; }

    public bool IsUsingDeluxeTileset => DeluxeTileToSpawn is not null;

    public IAssetRef<SceneObject>? DeluxeTileToSpawn { get; private set; }

    public void SetCustomTileset(CustomTileModel? style, bool isLocalPlayer)
    {
        DeluxeTileToSpawn = isLocalPlayer
            ? TileStyleLook.GetDeluxeTileOnBoard(style, ModelRoot.Find<CustomTilesManager>())
            : null;
        SetCustomTileset(style);
    }

    /// <summary>Its turn has come.</summary>
    public void PrepareForMeld()
    {
        if (IsUsingDeluxeTileset)
            DeluxeTileSpawnBinder!.UpdateAnimationState(DeluxeTileAnimationState.Meld);
    }
}
