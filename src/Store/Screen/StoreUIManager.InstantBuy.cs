namespace Lexaloo.Store;

// What is bought for coins by one tap, in a dialog that says what it is for.
public sealed partial class StoreUIManager
{
    /// <param name="dialogCmsKey">The dialog's row.</param>
    /// <param name="purchaseCompletedCallback">Hears whether the player got it; never called if he lacks coins.</param>
    public async Task<DialogController?> SpawnInstantBuyDialog(
        string packageIdentifier,
        string dialogCmsKey,
        string context,
        Action<bool> purchaseCompletedCallback
    )
    {
        if (_economy.GetPackageModel(packageIdentifier) is not { } package)
        {
            Log<StoreUIManager>.Warn("SpawnInstantBuyDialog could not find package for {0}", packageIdentifier);
            return null;
        }
        var dialog = _dialogs.SpawnStandardDialog(
            _dialogs.GetStandardDialogDataForProtoId(dialogCmsKey) with
            {
                PrimaryCtaText = "store_instant_buy_cta",
                PrimaryPurpose = ButtonPurpose.Pays,
                LocReplacements = new Dictionary<string, object?> { ["coinCost"] = package.CoinCost },
                PrimaryCta = () =>
                    PurchaseInstantBuyPackage(package, context, purchaseCompletedCallback)
                        .DoNotAwait(Log<StoreUIManager>.Instance),
            }
        );
        if (dialog is null)
            return null;
        await dialog.WhenActive;
        GameEventBus.Instance.Dispatch(new ShowInventoryHUDEvent(InventoryBarType.CoinsOnly));
        return dialog;
    }

    private async Task PurchaseInstantBuyPackage(
        PackageModel package,
        string context,
        Action<bool> purchaseCompletedCallback
    )
    {
        var price = new Price(package.CoinCost, context);
        if (!await CanPay(price))
            return;
        var purchase = await _economy.PurchasePackage(package, price);
        _dialogs.SpawnVerdictDialog(purchase.Verdict);
        purchaseCompletedCallback(purchase.IsSuccessful);
    }
}
