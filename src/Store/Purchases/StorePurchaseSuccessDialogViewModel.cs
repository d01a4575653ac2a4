/*
 * Turns the bought package into a name and a list of rewards for the dialog. Both are worked out
 * anew at each read from the package that initialization stores, and are empty without one. The
 * name can be built from the rewards, so what their filter leaves out is missing there too.
 */
namespace Lexaloo.Store;

/// <summary>Shows what the player has just bought.</summary>
public sealed class StorePurchaseSuccessDialogViewModel : DialogViewModelBase
{
    private PackageModel? _package;

    /// <summary>
    /// A package without its own name is called after the progress of its tile styles. If it has
    /// none, the joined text is empty, the length pattern fails and the store's name is used.
    /// </summary>
    public string PackageName =>
        _package is null ? ""
        : !StoreManager.HasOwnName(_package) && string.Join(", ", Styles) is { Length: > 0 } styles ? styles
        : ModelRoot.StoreManager.GetNameForPackage(_package);

    /// <summary>Each product once, however many lines the package has for it.</summary>
    public IEnumerable<PackageProductInstanceModel> Rewards =>
        from line in _package?.PackageProducts ?? []
        where line.Quantity > 0 && !EconomyManager.IsProductCooldown(line.ProductIdentifier)
        group line by line.ProductIdentifier into lines
        select lines.First() with
        {
            // The first line gives all else, so lines of 3 and 2 pieces become one of 5.
            Quantity = lines.Sum(static line => line.Quantity),
        };

    /// <summary>How far the player has come with those of which he has got pieces.</summary>
    private IEnumerable<string> Styles =>
        from line in Rewards
        where
            EconomyManager.IsProductCustomTile(line.ProductIdentifier)
            && line.ProductIdentifier != CustomTilesManager.AnyPiece
        let style = ModelRoot.CustomTilesManager.GetOrAddUserDataForTileSet(line.ProductIdentifier)
        select LocMain.Text(
            "tile_style_progress",
            CustomTilesUIManager.NameOf(ModelRoot.CustomTilesManager.GetStaticDataOrDefault(style.TilesetId)),
            style.CollectionProgress,
            style.CollectionTarget
        );

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (ValidateArguments(data, out _package))
            base.InitializeInternal(parent, data);
    }
}
