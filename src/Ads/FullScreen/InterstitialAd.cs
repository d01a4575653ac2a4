namespace Brisko.Ads.Engine;

/// <summary>An ad that fills the screen. Each time it is to be shown ends with one event: dismissed, failed or skipped.</summary>
public interface InterstitialAd : IDisposable
{
    event EventHandler<AdEventArgs>? AdLoaded;
    event EventHandler<AdEventArgs>? AdFailedToLoad;
    event EventHandler<AdEventArgs>? AdDisplayed;
    event EventHandler<AdEventArgs>? AdClicked;
    event EventHandler<AdEventArgs>? AdDismissed;
    event EventHandler<AdEventArgs>? AdFailedToDisplay;
    event EventHandler<AdEventArgs>? AdSkipped;

    string SlotName { get; }

    /// <summary>It can be shown without a wait.</summary>
    bool Available { get; }

    void Precache();

    /// <param name="surfaceName">Where in the app that happens.</param>
    void Show(string surfaceName);
}
