/*
 * Runs one full-screen ad of the device: calls go out through the runner with the ad's handle, and
 * the device's messages come back through Take, which raises the matching event. The creative type
 * remembered at Loaded decides at Displayed whether the app has to ask for consent itself; when
 * that is done, AdDismissed is raised from here.
 */
using Lexaloo.Common.Tasks;

namespace Brisko.Ads.Engine;

/// <summary>An ad of the device itself that fills the screen.</summary>
internal sealed class NativeFullScreenAd : RewardedAd, PrestitialAd, INativeAd
{
    private readonly AdsRunner _runner;
    private readonly AdSlotType _kind;
    private readonly int _handle;
    private string _creativeType = "";

    public NativeFullScreenAd(AdsRunner runner, AdSlotType kind, string slotName)
    {
        (_runner, _kind, SlotName) = (runner, kind, slotName);
        // The enum member's name becomes part of the device's method name, here and in the calls
        // below: a member X would call "createXAd". Renaming one changes what is called.
        _handle = runner.Create(this, $"create{kind}Ad", slotName);
    }

    public event EventHandler<AdEventArgs>? AdLoaded;
    public event EventHandler<AdEventArgs>? AdFailedToLoad;
    public event EventHandler<AdEventArgs>? AdDisplayed;
    public event EventHandler<AdEventArgs>? AdClicked;
    public event EventHandler<AdEventArgs>? AdDismissed;
    public event EventHandler<AdEventArgs>? AdFailedToDisplay;
    public event EventHandler<AdEventArgs>? AdSkipped;

    public string SlotName { get; }

    /// <summary>
    /// An answer other than a boxed true, null included, counts as not available.
    /// </summary>
    public bool Available => _runner.Call($"is{_kind}AdAvailable", _handle) is true;

    public void Precache() => _runner.Call($"precache{_kind}Ad", _handle);

    public void Show() => _runner.Call("showIfAvailable", _handle);

    public void Show(string surfaceName) => _runner.Call($"show{_kind}Ad", _handle, surfaceName);

    public void DidPrompt(string surfaceName) => _runner.Call("didPrompt", _handle, surfaceName);

    public void DidPromptAccept(string surfaceName) => _runner.Call("didPromptAccept", _handle, surfaceName);

    public void DidSurface(string surfaceName) => _runner.Call("didSurface", _handle, surfaceName);

    public void DidSurfaceClick(string surfaceName) => _runner.Call("didSurfaceClick", _handle, surfaceName);

    public void DidNotOfferAd() => _runner.Call("didNotOfferAd", _handle);

    public void Dispose() => _runner.Destroy($"destroy{_kind}Ad", _handle);

    /// <summary>
    /// A moment without an arm of its own, FailedToDisplay among them, raises AdFailedToDisplay.
    /// </summary>
    public void Take(NativeAdMessage message)
    {
        // Stored before the event is raised, so that a handler that shows the ad at once finds the
        // new type in place.
        if (message.Moment == AdMoment.Loaded)
            _creativeType = message.AdCreativeType;
        (
            message.Moment switch
            {
                AdMoment.Loaded => AdLoaded,
                AdMoment.FailedToLoad => AdFailedToLoad,
                AdMoment.Displayed => AdDisplayed,
                AdMoment.Clicked => AdClicked,
                AdMoment.Dismissed => AdDismissed,
                AdMoment.Skipped => AdSkipped,
                _ => AdFailedToDisplay,
            }
        )?.Invoke(this, message.Args);
        // Comes after the switch, so that listeners hear AdDisplayed before the AdDismissed that
        // ends the consent. Case doesn't matter: "CMP" matches, too. Take doesn't wait for the
        // player's answer.
        if (message.Moment == AdMoment.Displayed && _creativeType.Equals("cmp", StringComparison.OrdinalIgnoreCase))
            AskForConsent(message.Args).DoNotAwait(Core.QLogger.Log<NativeFullScreenAd>.Instance);
    }

    /// <summary>The device leaves that to the app, and the ad is over with it.</summary>
    private async Task AskForConsent(AdEventArgs args)
    {
        // The same arguments that came with Displayed go out again once this task is complete.
        await _runner.Consent.ShowFirstLayer();
        AdDismissed?.Invoke(this, args);
    }
}
