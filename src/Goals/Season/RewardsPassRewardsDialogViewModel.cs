/*
 * Presents one product, named by the identifier passed in as the dialog's argument: initialization
 * stores that identifier, and picture, name and text are derived from it on each read.
 */
namespace Lexaloo.Goals;

/// <summary>Something to keep that a season has just brought.</summary>
public sealed class RewardsPassRewardsDialogViewModel : RewardsPassThingViewModel
{
    private string _product = "";

    public override AssetRef<object>? Icon => Product?.ClientDefinition?.IconRef;

    public string ThingName => Product?.GetLocalizedProductName() ?? "";

    /// <summary>What can be done with it.</summary>
    public LocKey Body =>
        LocMain.Key(
            Product?.ProductType.Value switch
            {
                CoinProductType.ProfileFrame => "season_won_frame",
                CoinProductType.Sticker => "season_won_sticker",
                CoinProductType.Tileset => "season_won_tiles",
                _ => "season_won_badge",
            }
        );

    /// <summary>
    /// While this is null, the icon is null, the name is empty and the text falls through to the
    /// badge's.
    /// </summary>
    protected override CoinProductModel? Product => ModelRoot.EconomyManager.GetCoinProductModel(_product);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Fills the identifier before bindings are told to read again; if the arguments don't fit,
        // no view is counted either.
        if (!ValidateArguments(data, out _product))
            return;
        base.InitializeInternal(parent, data);
        RewardsPassTaxonomy.TrackDialogViewed("rewards");
        NotifyEverything();
    }
}
