using Brisko.Core.Util;

namespace Brisko.Ads.Engine;

/// <summary>Remembers the last banner and the last ad for the whole screen that were seen.</summary>
internal sealed class ImpressionStorage(PreferencesBase preferences)
{
    private const string BannerKey = "bannerRevenueData";
    private const string FullScreenKey = "fullScreenRevenueData";

    public void Save(AdImpressionData impression)
    {
        preferences.SetString(
            impression.AdImpressionDetails.IsBanner ? BannerKey : FullScreenKey,
            AdRecords.Write(impression)
        );
        preferences.Save();
    }

    public AdImpressionData? Find(bool isBanner) =>
        AdRecords.Read<AdImpressionData>(preferences.GetString(isBanner ? BannerKey : FullScreenKey));
}
