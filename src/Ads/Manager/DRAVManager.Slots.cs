/*
 * Gives the app a table of ads for each kind and turns the events of those ads into one stream of
 * notices. The constructor fills the tables with functions that ask the runner for an ad and pass
 * it through Listen, so its handlers are attached before the table hands it out. The handlers end
 * in the generic Tell, which checks the table before it raises Noticed. Custom content loaders
 * aren't listened to here.
 */
namespace Brisko.Ads.Engine;

// The ads of each kind. What becomes of them is heard in one place, for as long as they are in these tables.
public sealed partial class DRAVManager
{
    /// <summary>What becomes of ads.</summary>
    public event Action<AdNotice>? Noticed;

    public AdTable<BannerAd> BannerAds { get; }

    public AdTable<InterstitialAd> InterstitialAds { get; }

    public AdTable<PrestitialAd> PrestitialAds { get; }

    public AdTable<RewardedAd> RewardedAds { get; }

    /// <summary>Icons that lead to ads.</summary>
    public AdTable<DynamicAdPlacement> DAPs { get; }

    /// <summary>Content that the app draws itself.</summary>
    public AdTable<CustomContentLoader> CustomContentLoaders { get; }

    /// <summary>In place of the one that the slot has.</summary>
    public BannerAd CreateBannerAd(string slotName, BannerPlace place) =>
        BannerAds[slotName] = Listen(Runner.CreateBannerAd(slotName, place));

    private BannerAd Listen(BannerAd ad)
    {
        ad.AdLoaded += (_, args) => Tell(AdMoment.Loaded, args);
        ad.AdFailedToLoad += (_, args) => Tell(AdMoment.FailedToLoad, args);
        ad.AdDisplayed += (_, args) => Tell(AdMoment.Displayed, args);
        ad.AdClicked += (_, args) => Tell(AdMoment.Clicked, args);
        return ad;

        // The local function hides the class's own Tell, so the call needs "this".
        void Tell(AdMoment moment, AdEventArgs args) =>
            this.Tell(BannerAds, ad, new(AdSlotType.Banner, ad.SlotName, moment, args));
    }

    /// <summary>
    /// The table comes along so that Tell can check whether it still holds this ad.
    /// </summary>
    private T Listen<T>(T ad, AdSlotType kind, AdTable<T> table)
        where T : class, InterstitialAd
    {
        ad.AdLoaded += (_, args) => Tell(AdMoment.Loaded, args);
        ad.AdFailedToLoad += (_, args) => Tell(AdMoment.FailedToLoad, args);
        ad.AdDisplayed += (_, args) => Tell(AdMoment.Displayed, args);
        ad.AdClicked += (_, args) => Tell(AdMoment.Clicked, args);
        ad.AdDismissed += (_, args) => Tell(AdMoment.Dismissed, args);
        ad.AdFailedToDisplay += (_, args) => Tell(AdMoment.FailedToDisplay, args);
        ad.AdSkipped += (_, args) => Tell(AdMoment.Skipped, args);
        return ad;

        void Tell(AdMoment moment, AdEventArgs args) => this.Tell(table, ad, new(kind, ad.SlotName, moment, args));
    }

    private DynamicAdPlacement Listen(DynamicAdPlacement icon)
    {
        icon.Noticed += (moment, args) =>
            Tell(DAPs, icon, new(AdSlotType.DynamicAdPlacement, icon.SlotName, moment, args));
        return icon;
    }

    private void Tell<T>(AdTable<T> table, T ad, AdNotice notice)
        where T : class, IDisposable
    {
        // A replaced or destroyed ad has left the table before it is disposed, so its late events
        // are dropped: after a new banner for the same slot, Find gives the new one and the
        // references differ.
        if (table.Find(notice.SlotName) == ad)
            Noticed?.Invoke(notice);
    }
}
