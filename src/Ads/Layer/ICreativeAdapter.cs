namespace Brisko.Ads.Engine;

/// <summary>What a line item shows.</summary>
public interface ICreativeAdapter
{
    /// <returns>What is wrong with the content; null for a sound one.</returns>
    string? ValidateAd();

    /// <returns>Why it can't be shown; null as soon as it can.</returns>
    Task<string?> LoadAd();

    /// <param name="surfaceName">Where in the app it is shown; empty for a banner.</param>
    void ShowAd(IAdContainer container, string surfaceName);

    /// <summary>It can be seen again, and goes on.</summary>
    void OnAdVisible();

    void OnAdHidden();

    void DestroyAd();
}
