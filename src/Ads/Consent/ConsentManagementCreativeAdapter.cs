/*
 * Takes the place of an ad: loading succeeds only while the consent manager can ask, and showing
 * opens its first layer without using the container, then asks the listener to close.
 */
using Lexaloo.Common.Tasks;

namespace Brisko.Ads.Engine;

/// <summary>An ad in whose place the player is asked for his consent.</summary>
internal sealed class ConsentManagementCreativeAdapter(ConsentManager consent, ICreativeAdapterDelegate listener)
    : ICreativeAdapter
{
    public string? ValidateAd() => null;

    public Task<string?> LoadAd() => Task.FromResult(consent.CmpEnabled ? null : "nobody asks for consent here");

    public void ShowAd(IAdContainer container, string surfaceName) =>
        Ask().DoNotAwait(Core.QLogger.Log<ConsentManagementCreativeAdapter>.Instance);

    public void OnAdVisible() { }

    public void OnAdHidden() { }

    public void DestroyAd() { }

    private async Task Ask()
    {
        // The returned error isn't looked at, so the ad closes after a failed question, too.
        await consent.ShowFirstLayer();
        listener.OnCreativeAdapterRequestClose(this);
    }
}
