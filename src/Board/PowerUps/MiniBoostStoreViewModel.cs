/*
 * Shows the name, description, icon and price of the helper type passed in on opening, and sells
 * one through EconomyManager. A click starts Buy, which closes the dialog and hands the verdict on
 * to the next one; only on Explained does it stay open and add nothing.
 */
using Brisko.Plenk.Services.Common;

namespace Lexaloo.Board;

/// <summary>
/// Sells one of a helper, to be used later. Nothing on the board leads here, since a tap there buys what it uses.
/// </summary>
public sealed class MiniBoostStoreViewModel : DialogViewModelBase
{
    private PowerupType _type;
    /// <summary>
    /// Set from the click until the purchase returns, so that further clicks meanwhile start no
    /// second one.
    /// </summary>
    private bool _isPaying;

    public string NameKey => ModelRoot.PowerupManager.GetProductId(_type) ?? "";

    public string DescriptionKey => $"{NameKey}_description";

    public IAssetRef<object>? Icon => ModelRoot.EconomyManager.GetOrAddCoinProduct(NameKey).ClientDefinition?.IconRef;

    public int CoinCost => ModelRoot.PowerupManager.GetPowerupCost(_type);

    public void OnBuyClicked()
    {
        if (!_isPaying)
            Buy().DoNotAwait(Log<MiniBoostStoreViewModel>.Instance);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _type))
            return;
        base.InitializeInternal(parent, data);
        // These four are computed from _type and don't report its change themselves.
        NotifyPropertyChanged(nameof(NameKey));
        NotifyPropertyChanged(nameof(DescriptionKey));
        NotifyPropertyChanged(nameof(Icon));
        NotifyPropertyChanged(nameof(CoinCost));
    }

    private async Task Buy()
    {
        _isPaying = true;
        var package = ModelRoot.PowerupManager.GetPowerUpPackage(_type);
        // CoinCost is read anew here, so the price sent is the current one even if the view was
        // last told another.
        var price = new Price(CoinCost, PowerupTaxonomy.GetPowerUpType(_type, isPlus: false));
        var result = await ModelRoot.EconomyManager.PurchasePackage(package, price);
        _isPaying = false;
        if (result.Verdict == Verdict.Explained)
            return;
        Close();
        ModelRoot.DialogManager.SpawnVerdictDialog(result.Verdict, refused: "HelperError");
    }
}
