/*
 * Shows an ad only if one is at hand and keeps a pause between ads of the same slot. OnDisplayed
 * notes when the slot may load again, and until then Precache skips. The times are in a dictionary
 * from outside, so they can outlast this controller.
 */
using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Ads.Engine;

/// <param name="nextAllowedLoad">By slot, for as long as the app runs.</param>
public sealed class PrestitialController(
    AdControllerParameters slot,
    IncentivizedCreditQueue credits,
    Random random,
    Dictionary<string, DateTimeOffset> nextAllowedLoad
) : InterstitialController(slot, credits, random), PrestitialAd
{
    protected override string LoadRetryKey => "prestitialLoadRetry";

    public override void Precache()
    {
        if (nextAllowedLoad.TryGetValue(SlotName, out var time) && TimeUtil.Clock.GetUtcNow() <= time)
        {
            Log<PrestitialController>.Info("PrestitialController Prestitial load skipped.");
            Skip();
        }
        else
            base.Precache();
    }

    public void Show()
    {
        // If the load is still running and there is no ad yet, this ends in AdFailedToDisplay and
        // not in AdSkipped.
        if (Available || IsLoading)
            Show("", precachedOnly: true);
        else
            Skip();
    }

    /// <summary>
    /// The interstitialAdFrequency setting has no say here.
    /// </summary>
    protected override bool ShouldShowAd() => true;

    protected override void OnDisplayed(LineItem item)
    {
        var seconds =
            item.PrestitialLoadInterval > 0
                ? item.PrestitialLoadInterval
                : Slot.Configuration.GetConfig("prestitialLoadInterval", 0);
        // With 60 seconds, an ad displayed at 12:00:00 makes Precache skip up to and including
        // 12:01:00.
        nextAllowedLoad[SlotName] = TimeUtil.Clock.GetUtcNow().AddSeconds(seconds);
    }
}
