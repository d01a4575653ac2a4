namespace Brisko.Ads.Engine;

/// <summary>Makes what shows a slot's ads. Whoever asks for it disposes it.</summary>
public interface IAdFactory : IDisposable
{
    IReportService ReportService { get; }

    IncentivizedCreditQueue IncentivizedCreditQueue { get; }

    void Start();

    InterstitialAd CreateInterstitialAd(string slotName);

    PrestitialAd CreatePrestitialAd(string slotName);

    RewardedAd CreateRewardedAd(string slotName);

    /// <param name="place">None for the usual size at the lower edge.</param>
    BannerAd CreateBannerAd(string slotName, BannerPlace? place = null);
}
