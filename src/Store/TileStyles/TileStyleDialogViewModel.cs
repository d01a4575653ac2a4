namespace Lexaloo.Store;

/// <summary>A tile style that isn't the player's yet, and where it comes from.</summary>
public sealed class TileStyleDialogViewModel : TileStyleDialogViewModelBase
{
    public string Body => Style is null ? "" : CustomTilesUIManager.DescriptionOf(Style);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments<CustomTileModel>(data, out var style))
            return;
        Take(style);
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
