namespace Lexaloo.Store;

/// <summary>The player has all pieces of a tile style, and can put it on at once.</summary>
public sealed class CustomTilesCompletionDialogViewModel : TileStyleDialogViewModelBase
{
    public void OnEquipTapped()
    {
        if (Style is { } style)
        {
            CustomTilesTaxonomy.TrackTilesetEquippedFromReward(
                ModelRoot.CustomTilesManager.EquippedTilesetId,
                style.TilesetId
            );
            ModelRoot.CustomTilesUIManager.Equip(style, gameId: null);
        }
        Close();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (data is not [string id])
            return;
        Take(ModelRoot.CustomTilesManager.GetStaticData(id));
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
