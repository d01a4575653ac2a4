namespace Brisko.Ads.Engine;

/// <summary>An ad that gives something to whoever sees all of it.</summary>
public interface RewardedAd : InterstitialAd
{
    void DidPrompt(string surfaceName);

    void DidPromptAccept(string surfaceName);

    void DidSurface(string surfaceName);

    void DidSurfaceClick(string surfaceName);

    /// <summary>The app would have offered it, and couldn't.</summary>
    void DidNotOfferAd();
}
