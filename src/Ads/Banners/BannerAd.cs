/*
 * Lets its owner show and hide one slot's strip and learn through events what becomes of its ads.
 */
namespace Brisko.Ads.Engine;

/// <summary>A strip in which ads take turns.</summary>
public interface BannerAd : IDisposable
{
    event EventHandler<AdEventArgs>? AdLoaded;
    event EventHandler<AdEventArgs>? AdDisplayed;
    event EventHandler<AdEventArgs>? AdClicked;
    event EventHandler<AdEventArgs>? AdFailedToLoad;

    string SlotName { get; }

    void Show();

    void Hide();
}
