/*
 * Backs the store card that offers coins for banners. It holds no state of its own: the amount and
 * whether there is an offer are read from the manager at each access, and a tap goes to
 * ShowOfferDialog with the store as source.
 */
namespace Lexaloo.Store;

/// <summary>Says that the player has quiet for good, also while nothing is offered for it.</summary>
public sealed class EnableBannerAdsForCoinsOfferCardViewModel : ViewModelBase
{
    public static int NumCoins => Offer.CoinAmount;

    public static bool IsOnOffer => Offer.CanShowOffer;

    private static EnableBannerAdsForCoinsManager Offer => ModelRoot.EnableBannerAdsForCoinsManager;

    public void OnTapCTA() => Offer.ShowOfferDialog(EnableBannerAdsOfferSource.Store);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        // A card without an offer isn't counted as a view.
        if (IsOnOffer)
            StoreSectionContainerViewModel.CountView(
                Object,
                StoreSectionType.EnableBannerAdsForCoins,
                EnableBannerAdsForCoinsManager.PackageId
            );
        NotifyEverything();
    }
}
