namespace Lexaloo.Store;

/// <summary>A tile style that isn't the player's yet, and where it comes from.</summary>
public sealed class TileStyleDialogViewModel : TileStyleDialogViewModelBase
{
    public string Body => Style is null ? "" : CustomTilesUIManager.DescriptionOf(Style);

    /// <summary>The player can go to where he gets it.</summary>
    public bool HasWay => Way is not null;

    private Action? Way => Style is null ? null : ModelRoot.GetWayTo(Style.TilesetId);

    public void OnShowWhereClick()
    {
        var way = Way;
        Close();
        way?.Invoke();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments<CustomTileModel>(data, out var style))
            return;
        Take(style);
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
