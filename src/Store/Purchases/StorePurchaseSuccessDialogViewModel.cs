namespace Lexaloo.Store;

/// <summary>Shows what the player has just bought.</summary>
public sealed class StorePurchaseSuccessDialogViewModel : DialogViewModelBase
{
    private PackageModel? _package;

    public string PackageName => _package is null ? "" : ModelRoot.StoreManager.GetNameForPackage(_package);

    /// <summary>Each product once, however many lines the package has for it.</summary>
    public IEnumerable<PackageProductInstanceModel> Rewards =>
        from line in _package?.PackageProducts ?? []
        where line.Quantity > 0 && !EconomyManager.IsProductCooldown(line.ProductIdentifier)
        group line by line.ProductIdentifier into lines
        select lines.First() with
        {
            Quantity = lines.Sum(static line => line.Quantity),
        };

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (ValidateArguments(data, out _package))
            base.InitializeInternal(parent, data);
    }
}
