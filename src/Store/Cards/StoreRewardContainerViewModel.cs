/*
 * Shows one line of a package with icon, amount and a tooltip. Everything comes from the line that
 * InitializeInternal takes from its data; before that the icon is missing and the texts fall back
 * on an empty identifier.
 */
namespace Lexaloo.Store;

/// <summary>One of the things in a package.</summary>
public sealed class StoreRewardContainerViewModel : ViewModelBase
{
    private PackageProductInstanceModel? _line;

    /// <summary>
    /// An icon bundled with the content goes before the general one; a product without a client
    /// definition has none.
    /// </summary>
    public IAssetRef<object>? Icon =>
        _line?.Product.ClientDefinition is { } look ? look.BundledContentIconRef ?? look.IconRef : null;

    /// <summary>
    /// The line can be used without a check because IsCounted is true only when there is one.
    /// </summary>
    public string Quantity => IsCounted ? StringFormatUtility.FormatLong(_line!.Quantity) : "";

    /// <summary>Of others there is one.</summary>
    public bool IsCounted =>
        _line is { ProductIdentifier: var id }
        && (
            ModelRoot.EconomyManager.IsProductCoinType(id)
            || EconomyManager.IsPowerUpProduct(id)
            || EconomyManager.IsProductDailyPuzzlePowerup(id)
            || EconomyManager.IsProductCustomTile(id)
        );

    public string TooltipTitleKey => StoreManager.GetNameKey(_line?.ProductIdentifier ?? "");

    public string TooltipDescriptionKey => StoreManager.GetDescriptionKey(_line?.ProductIdentifier ?? "");

    public TooltipData TooltipState { get; private set; } = TooltipData.Hide;

    public void ShowTooltip()
    {
        TooltipState = TooltipData.Show();
        NotifyPropertyChanged(nameof(TooltipState));
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _line, out int _))
            return;
        base.InitializeInternal(parent, data);
        // Closes a tooltip left open if the view model is initialized again with another line.
        TooltipState = TooltipData.Hide;
        NotifyEverything();
    }
}
