namespace Lexaloo.Store;

public sealed class EnableBannerAdsForCoinsOfferCardViewModel : ViewModelBase
{
    public static int NumCoins => Offer.CoinAmount;

    private static EnableBannerAdsForCoinsManager Offer => ModelRoot.EnableBannerAdsForCoinsManager;

    public void OnTapCTA() => Offer.ShowOfferDialog(EnableBannerAdsOfferSource.Store);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        StoreSectionContainerViewModel.CountView(
            Object,
            StoreSectionType.EnableBannerAdsForCoins,
            EnableBannerAdsForCoinsManager.PackageId
        );
        NotifyPropertyChanged(nameof(NumCoins));
    }
}
