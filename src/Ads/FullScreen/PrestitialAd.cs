namespace Brisko.Ads.Engine;

/// <summary>An ad for the start of the app, which never waits for it.</summary>
public interface PrestitialAd : InterstitialAd
{
    void Show();
}
