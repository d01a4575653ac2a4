/*
 * Backs the card of one tile style that the player is still collecting. The style arrives as the
 * first item of InitializeInternal's data; the properties are worked out from it and from
 * CustomTilesManager whenever they are read. A tap asks the manager to make the style its group's
 * favorite, and CustomTilesFavoriteChangedEvent has the view read IsFavorite again.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Store;

namespace Lexaloo.People;

/// <summary>A tile style that lacks pieces. A tap has the next ones go to it.</summary>
public sealed class CustomTileInProgressCardViewModel : ViewModelBase
{
    private CustomTileModel? _style;

    public string TileName => _style is null ? "" : CustomTilesUIManager.NameOf(_style);

    public IAssetRef<object>? Texture => CustomTileExtensions.GetImageAssetId(_style?.TilesetId);

    /// <summary>As "3/10".</summary>
    public string Progress => Data is { } data ? $"{data.CollectionProgress}/{data.CollectionTarget}" : "";

    /// <summary>
    /// The cast makes this a float division: 3 of 10 gives 0.3.
    /// </summary>
    public float ProgressRatio => Data is { } data ? (float)data.CollectionProgress / data.CollectionTarget : 0;

    public bool IsFavorite =>
        _style is { TileRollGroup: { } group, TilesetId: var id }
        && ModelRoot.CustomTilesManager.GetFavorite(group) == id;

    private CustomTileUserDataModel? Data =>
        _style is null ? null : ModelRoot.CustomTilesManager.GetOrAddUserDataForTileSet(_style.TilesetId);

    public void OnCardClick()
    {
        // Without a group there is nothing to be the favorite of, and a style that already is the
        // favorite is neither tracked nor sent again. A match also means that _style is set, on
        // which Data! below relies.
        if (_style is not { TileRollGroup: { Length: > 0 } group, TilesetId: var id } || IsFavorite)
            return;
        CustomTilesTaxonomy.TrackFavorite(Data!);
        MarkAsFavorite(id, group).DoNotAwait(Log<CustomTileInProgressCardViewModel>.Instance);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Missing data or another type leaves null, and the card then shows empty texts and a
        // ratio of 0.
        _style = data.ElementAtOrDefault(0) as CustomTileModel;
        base.InitializeInternal(parent, data);
        Events.Add<CustomTilesFavoriteChangedEvent>(() => NotifyPropertyChanged(nameof(IsFavorite)));
        NotifyEverything();
    }

    private async Task MarkAsFavorite(string id, string group)
    {
        if (await ModelRoot.CustomTilesManager.MarkTileAsFavorite(id, group) == Verdict.Refused)
            ModelRoot.DialogManager.SpawnStandardErrorDialog();
    }
}
