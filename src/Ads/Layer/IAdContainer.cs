namespace Brisko.Ads.Engine;

/// <summary>The place of an ad on the screen.</summary>
public interface IAdContainer
{
    /// <summary>Whether the player may leave. A banner stays.</summary>
    void SetCloseAllowed(bool allowed) { }

    void CloseAd();
}
