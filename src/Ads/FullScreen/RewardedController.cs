/*
 * Adds reports on how a reward was offered to the player; loading, showing and giving the credit
 * are left to the base class.
 */
namespace Brisko.Ads.Engine;

public sealed class RewardedController(AdControllerParameters slot, IncentivizedCreditQueue credits, Random random)
    : InterstitialController(slot, credits, random),
        RewardedAd
{
    protected override string LoadRetryKey => "rewardedLoadRetry";

    public void DidPrompt(string surfaceName) => ReportOffer("prompted", surfaceName);

    public void DidPromptAccept(string surfaceName) => ReportOffer("prompt_accept", surfaceName);

    public void DidSurface(string surfaceName) => ReportOffer("surfaced", surfaceName);

    public void DidSurfaceClick(string surfaceName) => ReportOffer("surface_click", surfaceName);

    public void DidNotOfferAd()
    {
        // A result without an ad is reported as No_Ad, one that has an ad as Load_Failed.
        if (!IsDisplayed)
            Reports.ReportUnavailable(
                Slot,
                Result,
                Result?.Ad is null ? FailedAdCauses.No_Ad : FailedAdCauses.Load_Failed
            );
    }

    /// <summary>
    /// Nothing is left out by chance, so Show never skips here.
    /// </summary>
    protected override bool ShouldShowAd() => true;

    private void ReportOffer(string type, string surfaceName)
    {
        // An offer is reported with the ad found last, and dropped if there is none.
        if (Result?.Ad is { } item)
            Reports.ReportOffer(type, item, surfaceName);
    }
}
