/*
 * Shows a card that has loaded and lets the caller wait until it is gone. ShowInterstitial keeps a
 * completion source in _cardShow and starts the card; notices then reach TakeCard through OnEvent,
 * and EndCard ends the wait. Without a card to show, the returned task is already complete, so
 * play goes on at once. Once a card has closed or failed to show, the next is loaded, and failed
 * loads are tried again after a pause.
 */
using Brisko.Ads.Engine;
using Brisko.Core.Tasks;
using Brisko.Core.Util;
using Lexaloo.Simulation.Record;

namespace Lexaloo.Store;

// Cards between two turns. Nobody waits for one: only a card that has loaded is shown.
public sealed partial class AdsManager
{
    private const string Surface = "turn";

    private readonly Func<AdsThrottlingManager> _throttling;
    private TaskCompletionSource? _cardShow;
    private IGameModel? _cardGame;
    private TimeSpan _cardPause = FirstPause;

    /// <summary>The last card didn't load. The next try comes by itself.</summary>
    private bool _isCardPausing;

    /// <summary>
    /// Set by TrackCard for prestitials too, and kept after the ad is gone.
    /// </summary>
    private long? _cardSince;

    /// <summary>What the card came after. By its end another game may be open.</summary>
    private string _cardPoint = "";

    public bool CanShowAdsOnFinalMove => _experiments.IsOn(ExvoOptimizations.ShowAdBeforeEog, "final_move_ad_enabled");

    public bool? IsInterstitialDue(IGameModel game) => _throttling().IsInterstitialDue(game);

    public void ReportNoInterstitial(IGameModel? game, string reason) =>
        AdsTaxonomy.TrackInterstitialAdShowSuppressed(game, reason);

    public Task ShowInterstitial(IGameModel? game, string? puzzle = null)
    {
        if (FindReasonForNoCard() is { } reason)
        {
            AdsTaxonomy.TrackInterstitialAdShowSuppressed(game, reason, puzzle);
            return Task.CompletedTask;
        }
        if (DravManager.InterstitialAds.Find(FindSlot("Interstitial")) is not { Available: true } card)
        {
            LoadCard();
            return Task.CompletedTask;
        }
        AdsTaxonomy.TrackInterstitialAdAttemptToShow(game, puzzle);
        (_cardGame, _cardPoint) = (game, puzzle ?? AdsTaxonomy.FindSurfacingPoint());
        _cardShow = new();
        // Taken before Show: a notice that came during that call would let EndCard clear the
        // field.
        var show = _cardShow.Task;
        card.Show(Surface);
        return show;
    }

    /// <summary>
    /// The first match wins: somebody with both kinds of time without ads is reported as
    /// perm_no_ads.
    /// </summary>
    private string? FindReasonForNoCard() =>
        !_isDravSdkInitialized.Value ? "drav_not_started"
        : _economy.HasPermanentNoAds() ? "perm_no_ads"
        : _economy.HasNoAds() ? "temp_no_ads"
        : null;

    private void LoadCard()
    {
        // While a pause runs, calls from elsewhere do nothing, so they can't cut it short.
        if (FindReasonForNoCard() is null && !_isCardPausing && FindSlot("Interstitial") is not "" and var slot)
            DravManager.InterstitialAds[slot].Precache();
    }

    private async Task LoadCardAfter(TimeSpan pause)
    {
        _isCardPausing = true;
        await TaskUtil.Delay(pause);
        // Cleared first, or LoadCard would turn its own retry away. If the player has left
        // meanwhile, LoadCard finds the ads not started.
        _isCardPausing = false;
        LoadCard();
    }

    private void TakeCard(AdNotice notice)
    {
        TrackCard(notice, _cardPoint);
        switch (notice.Moment)
        {
            case AdMoment.Loaded:
                _cardPause = FirstPause;
                break;
            case AdMoment.FailedToLoad:
                LoadCardAfter(_cardPause).DoNotAwait(Log<AdsManager>.Instance);
                // The pause just begun keeps its length; only the next failure in a row waits by
                // the new one.
                _cardPause = Lengthen(_cardPause);
                break;
            case AdMoment.Displayed:
                GameEventBus.Instance.Dispatch(OnInterstitialAdDisplayedEvent.Instance);
                break;
            case AdMoment.Dismissed:
                if (_cardGame is { } game)
                    _throttling().CountCard(game);
                // Comes after the count, since whoever waits may go on inside this call and ask
                // whether another card is due.
                EndCard();
                // So that there is one when it is due next.
                LoadCard();
                break;
            case AdMoment.FailedToDisplay or AdMoment.Skipped:
                EndCard();
                LoadCard();
                break;
        }
    }

    /// <param name="point">What it came after.</param>
    private void TrackCard(AdNotice notice, string point)
    {
        if (notice.Moment == AdMoment.Displayed)
            _cardSince = TimeUtil.Clock.GetTimestamp();
        AdsTaxonomy.TrackInterstitial(
            notice,
            point,
            _cardSince is { } since ? TimeUtil.Clock.GetElapsedTime(since) : null
        );
    }

    private void EndCard()
    {
        // Emptied before SetResult, as the waiter may go on within it and start another card,
        // whose source would be lost. A second end finds null and does nothing.
        var show = _cardShow;
        _cardShow = null;
        show?.SetResult();
    }
}
