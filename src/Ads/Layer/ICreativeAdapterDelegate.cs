namespace Brisko.Ads.Engine;

/// <summary>Hears what happens in a creative while it is shown.</summary>
public interface ICreativeAdapterDelegate
{
    /// <summary>The player follows its link.</summary>
    void OnClickedAd(ICreativeAdapter adapter);

    /// <param name="quartile">From 0, the start, to 4, the end.</param>
    void OnQuartile(ICreativeAdapter adapter, int quartile) { }

    /// <summary>The player has seen what he is rewarded for.</summary>
    void OnIncentivizedAdCredit(ICreativeAdapter adapter) { }

    void OnCreativeAdapterRequestClose(ICreativeAdapter adapter) { }
}
