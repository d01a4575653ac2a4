namespace Brisko.Ads.Engine;

/// <summary>Draws ads and what belongs to them, above everything else.</summary>
public interface IAdLayer
{
    /// <summary>The one that fits this screen.</summary>
    AdSize BannerSize { get; }

    /// <param name="size">That of a banner; none for a whole screen.</param>
    /// <returns>None for a kind that isn't drawn here.</returns>
    ICreativeAdapter? CreateCreativeAdapter(LineItem item, AdSize? size, ICreativeAdapterDelegate listener);

    IAdContainer CreateBannerContainer(BannerPlace place);

    IAdContainer CreateInterstitialAdContainer(IInterstitialAdContainerDelegate listener);

    /// <summary>Says that something comes.</summary>
    /// <returns>Ends it.</returns>
    IDisposable ShowProgressDialog();

    /// <summary>Asks whether the player gives up his reward.</summary>
    /// <param name="texts">Those of the ad: "confirmDismissMessage", "confirmDismissStopButton" and "confirmDismissResumeButton".</param>
    /// <param name="answered">Whether he leaves.</param>
    /// <returns>Takes the question back.</returns>
    IDisposable ShowConfirmationDialog(IReadOnlyDictionary<string, string> texts, Action<bool> answered);
}
