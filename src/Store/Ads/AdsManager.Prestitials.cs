/*
 * Offers the card at the start as a popup: ShouldShowPrestitial decides, ShowPrestitial shows it.
 * TryToStart has it loaded, and the decision waits on _prestitialAnswer until the load has
 * succeeded or failed, or none is wanted. Leaving releases that wait and sets up a new one. The
 * time of the last display is saved in the model and decides when the next is due.
 */
using Brisko.Ads.Engine;
using Brisko.Core.Tasks;
using Lexaloo.Common.Time;

namespace Lexaloo.Store;

// A card at the start of the game, now and then. The experiment says for whom; without it there are none.
public sealed partial class AdsManager
{
    // The game has started long before the ad is there.
    private TaskCompletionSource _prestitialAnswer = new();
    private int _prestitialFailures;

    public IEnumerable<PopupConfig> Popups => [new("DRAVPrestitial", ShouldShowPrestitial, ShowPrestitial)];

    private ExvoResult? PrestitialOptimization => _experiments.GetOptimization(ExvoOptimizations.Prestitial);

    private bool IsPrestitialEnabled =>
        PrestitialOptimization?.GetOrDefaultVariable(
            _economy.HasNoAds() ? "enable_for_paid_users" : "enable_for_free_users",
            false
        ) == true;

    /// <summary>Where players are to be asked who may know of them, nothing shows that they can't decide about.</summary>
    private bool IsConsentSettled => IsCmpEnabled || !_experiments.IsOn(ExvoOptimizations.CmpAdConsent, "cmp_enable");

    /// <summary>
    /// The first check makes sure that there is an experiment to read below. With a threshold of 3
    /// days, 259200 seconds since the last card are still too few and 259201 are enough.
    /// </summary>
    private bool IsPrestitialDue =>
        IsPrestitialEnabled
        && TimeUtils.ServerUnix() - Model.LastSeenPrestitialTime
            > TimeSpan
                .FromDays(PrestitialOptimization!.GetOrDefaultVariable("last_seen_threshold_in_days", 0))
                .TotalSeconds;

    private async Task<bool> ShouldShowPrestitial()
    {
        if (!IsPrestitialDue)
            return false;
        await _prestitialAnswer.Task;
        // Checked after the wait, which a logout or a failed start ends as well.
        return _isDravSdkInitialized.Value
            && IsConsentSettled
            && DravManager.PrestitialAds.Find(FindSlot("Prestitial")) is { Available: true };
    }

    private bool ShowPrestitial()
    {
        DravManager.PrestitialAds[FindSlot("Prestitial")].Show();
        return true;
    }

    private void LoadPrestitial()
    {
        if (IsPrestitialEnabled && FindSlot("Prestitial") is not "" and var slot)
            DravManager.PrestitialAds[slot].Precache();
        else
            _prestitialAnswer.TrySetResult();
    }

    private async Task LoadPrestitialAfter(TimeSpan pause)
    {
        await TaskUtil.Delay(pause);
        if (_isDravSdkInitialized.Value)
            LoadPrestitial();
    }

    private void LeavePrestitial()
    {
        _prestitialFailures = 0;
        // Completed before it is replaced, or those who wait on the old one would wait forever.
        _prestitialAnswer.TrySetResult();
        _prestitialAnswer = new();
    }

    private void TakePrestitial(AdNotice notice)
    {
        TrackCard(notice, AdsTaxonomy.FindSurfacingPoint());
        // The first failure already ends the wait, so retries hold nobody up. Later answers find
        // it ended, hence TrySetResult.
        if (notice.Moment is AdMoment.Loaded or AdMoment.FailedToLoad)
            _prestitialAnswer.TrySetResult();
        var rules = _config.CurrentConfiguration;
        // Compares, then counts: with a limit of 2, the first two failures are retried and the
        // third isn't. Only LeavePrestitial starts the count again.
        if (notice.Moment == AdMoment.FailedToLoad && _prestitialFailures++ < rules.PrestitialDefaultRetryLoadLimit)
            LoadPrestitialAfter(TimeSpan.FromSeconds(rules.PrestitialDefaultTimeBetweenRetriesInSeconds))
                .DoNotAwait(Log<AdsManager>.Instance);
        if (notice.Moment != AdMoment.Displayed)
            return;
        // Noted on display, so a card that failed to show stays due.
        Model.LastSeenPrestitialTime = TimeUtils.ServerUnix();
        Save();
    }
}
