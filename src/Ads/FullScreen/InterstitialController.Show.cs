/*
 * Takes one ad at a time from the request to its end. Show uses the loaded ad or waits for a load,
 * and Open puts it on the screen, while _display goes from Idle through Waiting and Opening to
 * Displayed. After that the creative and the container call back, and are heard only if they
 * belong to the current _show. Fail and Dismiss both finish in End, which resets the state, cleans
 * up and raises the event.
 */
using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.Core.Util;
using Lexaloo.Common.Tasks;

namespace Brisko.Ads.Engine;

public partial class InterstitialController
{
    private const int DefaultSeconds = 15;

    private readonly CloseDelay _closeDelay;
    private AdShow? _show;

    public void Show(string surfaceName) => Show(surfaceName, precachedOnly: false);

    /// <param name="precachedOnly">Nobody waits for an ad.</param>
    protected void Show(string surfaceName, bool precachedOnly)
    {
        if (_display != DisplayStates.Idle || _isDisposed)
        {
            Log<InterstitialController>.Warn("InterstitialControllerBase show: display state is not idle");
            return;
        }
        // This was drawn beforehand, in the constructor or after the last show or skip, so that
        // Precache knows it already. Skip draws for the next time.
        if (_pretendToShowAd)
        {
            Skip();
            return;
        }
        // Comes before the loader's ad is reported and used, or one that has waited too long would
        // be shown.
        DiscardExpired();
        _show = new(surfaceName);
        _display = DisplayStates.Waiting;
        Reports.ReportAttemptAd(Slot, _loader.Ad?.Item, _loader.State);
        if (_loader.Ad is not null)
            Open();
        else if (precachedOnly)
            Fail(FailedAdCauses.No_Ad, "nothing has loaded");
        else
            WaitAndOpen().DoNotAwait(Log<InterstitialController>.Instance);
    }

    public void OnClickedAd(ICreativeAdapter adapter)
    {
        if (_show?.Ad is not { } ad || ad.Creative != adapter)
            return;
        Reports.ReportClick(ad.Item);
        Raise(AdClicked, ad);
        if (ad.Item.CloseAdOnClickthrough)
            Dismiss();
    }

    public void OnQuartile(ICreativeAdapter adapter, int quartile)
    {
        if (_show?.Ad is { } ad && ad.Creative == adapter)
            Reports.ReportQuartile(ad.Item, quartile);
    }

    public void OnIncentivizedAdCredit(ICreativeAdapter adapter)
    {
        if (_show is not { HasCredit: false, Ad: { } ad } || ad.Creative != adapter)
            return;
        // Set even if there turns out to be nothing to give: a second call then does nothing, and
        // Leave lets the player go without a question.
        _show.HasCredit = true;
        if (ad.Item is not { IncentivizedReward.HasWorth: true, IncentivizedCredit: { } credit })
            return;
        Reports.ReportActivityClientComplete(ad.Item);
        credit.SurfaceName = _show.SurfaceName;
        (credit.LineItemId, credit.CreativeId) = (ad.Item.LineItemId, ad.Item.CreativeId);
        _credits.AddCredit(credit);
    }

    public void OnCreativeAdapterRequestClose(ICreativeAdapter adapter)
    {
        if (adapter == _show?.Ad?.Creative)
            Leave();
    }

    public void OnUserRequestedClose(IAdContainer container)
    {
        // Only the container's request has to wait for the close delay; a creative that asks to
        // close is heard at once.
        if (container == _show?.Container && _closeDelay.IsAllowed)
            Leave();
    }

    public void OnAdContainerDestroyed(IAdContainer container)
    {
        // Goes past Leave, since without a container there is no ad to return to. No question is
        // asked, even if a reward is lost.
        if (container == _show?.Container)
            Dismiss();
    }

    /// <summary>The ad is on the screen.</summary>
    protected virtual void OnDisplayed(LineItem item) { }

    private async Task WaitAndOpen()
    {
        using (Slot.Layer.ShowProgressDialog())
        {
            var seconds = Slot.Configuration.GetConfig("defaultInterstitialTimeout", DefaultSeconds);
            // Joins a load that is already running. If the delay ends first, the load isn't
            // cancelled and goes on behind the failed show.
            await Task.WhenAny(Load(), TaskUtil.Delay(TimeSpan.FromSeconds(seconds)));
        }
        if (_loader.Ad is not null)
        {
            Open();
            return;
        }
        // With no recorded failure it counts as a timeout, which is passed on as Load_Failed; only
        // Unfulfilled keeps its own cause.
        var failure = _loader.Failure ?? new(FailedLoadAdCauses.Timeout, "OnDisplayTimeout");
        Fail(
            failure.Cause == FailedLoadAdCauses.Unfulfilled ? FailedAdCauses.Unfulfilled : FailedAdCauses.Load_Failed,
            failure.Message
        );
    }

    private void Open()
    {
        var show = _show!;
        // From here on the ad belongs to the show, and End destroys it.
        var ad = show.Ad = _loader.Hand();
        _display = DisplayStates.Opening;
        if (ad.Item.IsIncentivized)
            Reports.ReportActivityStarted(ad.Item);
        Reports.ReportShowLineItem(ad.Item, AdLoader.MillisecondsSince(show.AttemptedAt));
        var start = TimeUtil.Clock.GetTimestamp();
        try
        {
            // Stored before ShowAd runs, so that End can close the container if ShowAd throws.
            show.Container = Slot.Layer.CreateInterstitialAdContainer(this);
            ad.Creative.ShowAd(show.Container, show.SurfaceName);
        }
        catch (Exception e)
        {
            Log<InterstitialController>.Error(e, "An ad can't be shown");
            Fail(FailedAdCauses.Display_Failed, e.Message);
            return;
        }
        _display = DisplayStates.Displayed;
        show.DisplayedAt = TimeUtil.Clock.GetTimestamp();
        // This time includes the wait for a load, the other one only the opening: asked at 0,
        // opened at 3000 and displayed at 3200 ms gives 3200 and about 200.
        var attemptMs = AdLoader.MillisecondsSince(show.AttemptedAt);
        Reports.ReportDisplayedAd(ad.Item, attemptMs, AdLoader.MillisecondsSince(start));
        Reports.ReportImpression(
            ad.Item,
            LoadReports.HouseNetwork,
            show.SurfaceName,
            BannerController.CachedMilliseconds(ad)
        );
        Slot.TrackImpression(ad.Item);
        // A delay of 0 counts as set. Only a negative one, such as -1, gives way to the setting,
        // or to 15 if there is none.
        _closeDelay.Start(
            ad.Item.CloseDelay >= 0
                ? ad.Item.CloseDelay
                : Slot.Configuration.GetConfig("defaultInterstitialCloseDelay", DefaultSeconds)
        );
        OnDisplayed(ad.Item);
        Raise(AdDisplayed, ad);
    }

    /// <summary>Asks first if the player would lose his reward.</summary>
    private void Leave()
    {
        // While the question is open, further requests to leave are ignored.
        if (_show is not { Ad: { } ad } show || show.Question is not null)
            return;
        if (show.HasCredit || !ad.Item.IsIncentivized)
        {
            Dismiss();
            return;
        }
        // The creative is told that it is hidden and the delay stands still until he answers; if
        // he stays, both go on below.
        ad.Creative.OnAdHidden();
        _closeDelay.Pause();
        var hiddenAt = TimeUtil.Clock.GetTimestamp();
        Reports.ReportBackgroundedAd(ad.Item, _display, AdLoader.MillisecondsSince(show.DisplayedAt));
        show.Question = Slot.Layer.ShowConfirmationDialog(ad.Item.IncentivizedLocalizations, isLeaving =>
        {
            // The show may have ended while the question was open, for example because its
            // container was destroyed. A late answer must not touch the next one.
            if (_show != show)
                return;
            show.Question = null;
            var seconds = AdLoader.MillisecondsSince(show.DisplayedAt) / 1000;
            Reports.ReportActivityCancelDialog(ad.Item, seconds, isLeaving);
            if (isLeaving)
            {
                Dismiss();
                return;
            }
            Reports.ReportResumedAd(ad.Item, _display, AdLoader.MillisecondsSince(hiddenAt));
            ad.Creative.OnAdVisible();
            _closeDelay.Resume();
        });
    }

    private void Fail(FailedAdCauses cause, string message)
    {
        var attemptMs = AdLoader.MillisecondsSince(_show!.AttemptedAt);
        // Result has to be read before End, as it prefers the ad of the current show and End
        // clears that.
        Reports.ReportFailedAd(Slot, Result, _show.SurfaceName, attemptMs, cause, message);
        End(AdFailedToDisplay);
    }

    private void Dismiss()
    {
        if (_show is not { Ad: { } ad } show)
            return;
        Reports.ReportDismissedAd(ad.Item, AdLoader.MillisecondsSince(show.DisplayedAt));
        End(AdDismissed);
    }

    private void End(EventHandler<AdEventArgs>? handlers)
    {
        var show = _show!;
        var args = AdEventArgs.Of(show.Ad, show.SurfaceName, show.HasCredit);
        // Whoever hears of it may show the next one at once.
        _show = null;
        _display = DisplayStates.Idle;
        _closeDelay.End();
        show.Question?.Dispose();
        // If the creative or the container calls back from here, it finds _show empty and is
        // ignored, so the same show can't end twice.
        show.Ad?.Creative.DestroyAd();
        show.Container?.CloseAd();
        // Drawn before the handlers run, since one of them may call Show right away.
        _pretendToShowAd = !ShouldShowAd();
        // Dispose only sets the flag during a show, so an ad that has loaded since is discarded
        // here.
        if (_isDisposed)
            Discard(DiscardCauses.Destroyed);
        handlers?.Invoke(this, args);
    }
}
