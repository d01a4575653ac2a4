/*
 * Takes an offer id and a package as arguments, and gives the package to the base class, which
 * derives the texts, days and price from it. The button hands both to AfterAdOffersUIManager.
 */
namespace Lexaloo.Store;

/// <summary>Offers days without ads to somebody who has just seen a card.</summary>
public sealed class AfterAdOffersInAppPurchaseViewModel : AdsFreeOfferViewModelBase
{
    private string _offerId = "";
    private PackageModel? _package;

    protected override PackageModel? Package => _package;

    public override void OnCtaButtonPress()
    {
        // The purchase isn't awaited, so the dialog closes without waiting for its end.
        ModelRoot
            .AfterAdOffersUIManager.Purchase(_offerId, _package!)
            .DoNotAwait(Log<AfterAdOffersInAppPurchaseViewModel>.Instance);
        Close();
    }

    public override void WillClose()
    {
        // Null if the arguments didn't fit; then no view was tracked, and no dismissal is either.
        if (_package is not null)
            AfterAdOffersTaxonomy.TrackAfterAdOfferDismiss(_offerId, _package.PackageIdentifier);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _offerId, out PackageModel package))
            return;
        _package = package;
        base.InitializeInternal(parent, data);
        AfterAdOffersTaxonomy.TrackAfterAdOfferView(_offerId, package.PackageIdentifier);
    }
}
