namespace Brisko.Ads.Engine;

public interface IInterstitialAdContainerDelegate
{
    /// <summary>The player wants to leave.</summary>
    void OnUserRequestedClose(IAdContainer container);

    /// <summary>It is gone without having been closed, as with its window.</summary>
    void OnAdContainerDestroyed(IAdContainer container);
}
