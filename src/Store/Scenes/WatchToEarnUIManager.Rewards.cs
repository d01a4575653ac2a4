using Brisko.Ads.Engine;
using Brisko.Core.Tasks;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Time;

namespace Lexaloo.Store;

// What a scene gives waits at the back end until it is claimed. What came late is claimed back among the games.
public sealed partial class WatchToEarnUIManager
{
    private const int Looks = 4;
    private const string PrizeWaits = "failedGrantW2ERewardDialog";

    private static readonly TimeSpan BetweenLooks = TimeSpan.FromMilliseconds(500);
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    private WatchToEarnSurfacingPoint _lastPoint = WatchToEarnSurfacingPoint.Universal;
    private long _lastSuccess;

    /// <summary>The last scene that the back end knows of.</summary>
    private readonly Observable<string?> _settled = new(null);

    /// <summary>The scene whose player waits until the back end knows of it, and asks then himself what it has given.</summary>
    private string? _granting;

    private readonly Observable<bool> _isClaiming = new(false);

    public IEnumerable<PopupConfig> Popups =>
        [
            new(
                "WatchToEarnLateReward",
                HasLateReward,
                () =>
                    // Among the games the next scene is that of their card.
                    ClaimRewardAndShowDialog(WatchToEarnSurfacingPoint.FeatureCarousel)
                        .DoNotAwait(Log<WatchToEarnUIManager>.Instance)
            ),
        ];

    /// <returns>What scenes have brought; none when nothing waits.</returns>
    public async Task<MysteryBoxRewardsData?> ClaimClaimableRewards()
    {
        using var claim = _isClaiming.Begin();
        for (var look = 0; look <= Looks; look++)
        {
            // Who looks at a scene to its end and a little longer has his prize here already.
            if (look == 1)
                await _economy.FetchCurrentUserInventory();
            else if (look > 1)
                await TaskUtil.Delay(BetweenLooks);
            if (_economy.GetUnclaimedW2ERewards().Select(static item => item.Id).ToList() is { Count: > 0 } waiting)
                return await _economy.ClaimClaimableInventoryItems(waiting) is { } claimed
                    ? _rewards.GenerateMysteryBoxRewardsData([.. claimed.SelectMany(static items => items.Value)])
                    : null;
        }
        return null;
    }

    private async Task<bool> HasLateReward()
    {
        await _economy.HasFetchedInventorySinceColdLaunch.WhenValueIsTrueAsync();
        await _economy.HasFetchedPackages.WhenValueIsTrueAsync();
        // Who has just seen a scene is shown his prize by that.
        return !_isInProgress.Value && !_isClaiming.Value && _economy.GetUnclaimedW2ERewards().Any();
    }

    /// <param name="next">The place whose next scene is offered with it.</param>
    private async Task ClaimRewardAndShowDialog(WatchToEarnSurfacingPoint next)
    {
        var claim = ClaimClaimableRewards();
        await Task.WhenAny(claim, _dialogs.Waits.WhenTooLong, TaskUtil.Delay(Patience)).WrapWithLoadingPage(_dialogs);
        var isLate = !claim.IsCompleted;
        if (isLate && _dialogs.SpawnStandardDialog(PrizeWaits) is { } waits)
            await waits.WhenClosed;
        var reward = await claim is { } prizes
            ? prizes.NormalRewards.Concat(prizes.SpecialRewards).FirstOrDefault()
            : null;
        WatchToEarnTaxonomy.TrackWatchToEarnGrantResult(
            _lastPoint,
            reward is not null,
            _lastSuccess,
            reward?.GrantedCount ?? 0
        );
        if (reward is null && !isLate)
            _dialogs.SpawnStandardDialog(PrizeWaits);
        else if (reward is not null)
        {
            var watchAgain = FindOffer(next);
            await _shows.ShowWatch2EarnReward(
                reward,
                GetCoinRewardAmount(next),
                watchAgain,
                isLast: watchAgain is null && CardCount == 0 && !IsValid(WatchToEarnSurfacingPoint.DailyBonus),
                RewardWouldExceedCoinCap(next),
                FindOfferwall(next)
            );
        }
    }

    /// <returns>Leads to others who pay players, once the day's scenes beside its gift are over.</returns>
    private Action? FindOfferwall(WatchToEarnSurfacingPoint point) =>
        point == WatchToEarnSurfacingPoint.DailyBonus
        && !IsValid(point)
        && _offerwall() is { CanShowOfferwallDailyLoginPostW2E: true } offerwall
            ? () =>
            {
                TapjoyOfferwallTaxonomy.TrackOfferwallDailyCalendarClick();
                offerwall.DisplayOfferwall();
            }
            : null;

    /// <summary>Else the reward would wait until the ad server has settled it.</summary>
    /// <returns>False when the back end hasn't heard of the scene.</returns>
    private async Task<bool> Grant(string impressionId, WatchToEarnSurfacingPoint point)
    {
        (_lastPoint, _lastSuccess) = (point, TimeUtils.ServerUnix());
        if (!_config.CurrentConfiguration.EnableOptimisticRewardedAdGrant || _settled.Value == impressionId)
            return true;
        var grant = _service.GrantOptimisticRewardedAdRewards(impressionId, point);
        _granting = impressionId;
        // It is told of as soon as it counts as seen, and that answer may come first.
        var settled = _settled.WhenValueIsAsync(last => last == impressionId);
        await Task.WhenAny(grant, settled, TaskUtil.Delay(Patience));
        _granting = null;
        if (settled.IsCompleted)
            return true;
        if (grant.IsCompletedSuccessfully && (await grant).IsSuccessful)
        {
            _settled.Value = impressionId;
            return true;
        }
        Log<WatchToEarnUIManager>.Warn(
            "Optimistic Grant Failed. ImpressionId={0} SurfacingPoint={1}",
            impressionId,
            point
        );
        return false;
    }

    private async Task FetchLateReward()
    {
        await _economy.FetchCurrentUserInventory();
        if (await HasLateReward())
            _moments()?.TellOfNews();
    }

    private void TakeCredit(Credit credit, bool isLate)
    {
        _settled.Value = credit.ImpressionId;
        (isLate ? FetchLateReward() : _economy.FetchCurrentUserInventory()).DoNotAwait(
            Log<WatchToEarnUIManager>.Instance
        );
        if (!Enum.TryParse<WatchToEarnSurfacingPoint>(credit.SurfaceName, out var point))
            return;
        // The player may end the game before he closes the scene.
        Remember(credit.ImpressionId, point);
        if (isLate && credit.ImpressionId != _granting)
            GameEventBus.Instance.Dispatch(new SceneSettledLateEvent(point));
    }
}
