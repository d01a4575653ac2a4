using Lexaloo.Common.Time;
using Lexaloo.Store;

namespace Lexaloo.Goals;

// What the season sells: its gold pass, and levels to who is late.
public sealed partial class RewardsPassUIManager
{
    public string OfferType => "reward_pass";

    /// <summary>
    /// Whether the gold pass may be brought to mind without being asked for: not over prizes that wait or are on their way,
    /// and not to who has just begun.
    /// </summary>
    public bool MayOfferGold =>
        _pass is { IsVipForSale: true, Claimables.Count: 0 }
        && !_isClaiming.Value
        && TimeUtils.ServerUnix() - (_users.CurrentUser?.Profile?.CreatedAtTimestamp ?? 0) > SecondsWithoutOffers;

    /// <summary>Sells the gold pass. Whatever it brings for levels that were reached waits from then on.</summary>
    /// <param name="origin">Where the player was offered it, for statistics.</param>
    /// <param name="isPlus">The larger one.</param>
    public async Task<PurchaseOutcome> Buy(string origin, bool isPlus = false)
    {
        if (_isBuying.Value || (isPlus ? _pass.VipPlusPackage : _pass.VipPackage) is not { } package)
            return PurchaseOutcome.Declined;
        using var purchase = _isBuying.Begin();
        var id = package.PackageIdentifier;
        var type = RewardsPassTaxonomy.PurchaseTypeOf(isPlus);
        var (level, keys) = (Season?.DisplayedLevel ?? 1, isPlus ? _pass.PlusKeys : 0);
        RewardsPassTaxonomy.TrackPurchaseClicked(origin, id);
        var outcome = await Buy(package);
        if (outcome != PurchaseOutcome.Completed)
        {
            RewardsPassTaxonomy.TrackVIPPurchaseFailed(origin, id);
            return outcome;
        }
        // The back end tells of the pass by itself, and the purchase has brought what waits in it. The larger one changes more.
        if (isPlus || !_pass.HasVipForCurrentSeason)
            await FetchSeason().WrapWithLoadingPage(_dialogs);
        RewardsPassTaxonomy.TrackPurchaseOSConfirmed(origin);
        RewardsPassTaxonomy.TrackRPPPurchaseSuccess(type, id, keys);
        RewardsPassTaxonomy.TrackPurchaseSucceeded(origin, id);
        if (isPlus && Season is { } season)
            RewardsPassTaxonomy.TrackTierSkipLevelsSkipped(level, season.DisplayedLevel, keys);
        return outcome;
    }

    /// <summary>Whoever has bought it reads what waits for him.</summary>
    /// <inheritdoc cref="Buy(string, bool)"/>
    public async Task<PurchaseOutcome> BuyAndThank(string origin, bool isPlus = false)
    {
        var outcome = await Buy(origin, isPlus);
        // Who enlarges the pass of a season that has just ended gets that of the next one instead.
        if (outcome == PurchaseOutcome.Completed)
            _dialogs
                .ShowUntilRead(() =>
                    _dialogs.SpawnDialogWithData<RewardsPassPremiumConfirmViewModel>(HasPlusForCurrentSeason, origin)
                )
                .DoNotAwait(Log<RewardsPassUIManager>.Instance);
        return outcome;
    }

    /// <summary>Opens the next level for coins, if it still is the one that is offered.</summary>
    public async Task<bool> BuyNextLevel()
    {
        if (_isBuying.Value)
            return false;
        // The level may have been reached while the player made up his mind.
        if (_pass.NextLevelPackage is not { } package)
        {
            _dialogs.SpawnStandardDialog("RewardsPassPurchaseErrorDialog");
            return false;
        }
        using var purchase = _isBuying.Begin();
        var level = Season!.Level;
        if (await Buy(package) != PurchaseOutcome.Completed)
            return false;
        // The packages say whether the level after it is late, too.
        await Task.WhenAll(FetchSeason(), _economy.FetchPackages());
        var isCaughtUp = _pass.NextLevelPackage is null;
        RewardsPassTaxonomy.TrackPurchaseTierWithCoins(level, isCaughtUp);
        if (isCaughtUp)
            _dialogs.SpawnDialogWithData<RewardsPassLevelCaughtUpDialogViewModel>();
        return true;
    }

    /// <summary>Says what the gold pass brings, or to who has it, the larger one.</summary>
    /// <param name="origin">Where the player has asked, for statistics.</param>
    public DialogController? ShowVIPUnlockDialog(string origin) =>
        _pass.IsVipForSale || _pass.VipPlusPackage is not null
            ? _dialogs.SpawnDialogWithData<RewardsPassPurchaseDialogViewModel>(origin)
            : null;

    /// <summary>The gold pass keeps the rest of the season quiet.</summary>
    public bool CanShow(AfterAdOfferConfig offer) =>
        _pass is { HasActiveChallenge: true, IsVipForSale: true, IsPremiumAdsFreeEnabled: true };

    public DialogController? Show(AfterAdOfferConfig offer) =>
        _dialogs.SpawnDialogWithData<RewardsPassPurchaseDialogViewModel>("after_ad_offer");

    /// <summary>Whether it is time to say that late players can buy levels.</summary>
    public bool ShouldShowCatchUpHint() =>
        _pass is { NextLevelPackage: not null, Claimables.Count: 0, DaysBetweenCatchUpHints: > 0 }
        && Model.CoinCatchupTooltipSurfaceTimestamp <= TimeUtils.ServerUnix();

    public void MarkCatchUpHintSeen()
    {
        RewardsPassTaxonomy.TrackCoinCatchupTooltipSurfaced();
        PostponeCatchUpHint();
    }

    /// <summary>Nobody who has just come is late.</summary>
    public void PostponeCatchUpHint()
    {
        Model.CoinCatchupTooltipSurfaceTimestamp =
            TimeUtils.ServerUnix() + _pass.DaysBetweenCatchUpHints * TimeUtils.DayInSeconds;
        Save();
    }

    private async Task<PurchaseOutcome> Buy(PackageModel package)
    {
        var result = await _store.PurchasePackageDirectly(package, Context);
        return result.IsSuccessful ? PurchaseOutcome.Completed
            : result.ErrorInfo.Error == PurchasePackageError.UserCancelled ? PurchaseOutcome.Declined
            : PurchaseOutcome.Failed;
    }

    /// <summary>With the prizes that wait in it.</summary>
    private Task FetchSeason() =>
        Task.WhenAll(
            _challenges.FetchPersonalChallenges(ChallengePollType.PurchaseVIPRewardsPassRefresh, force: true),
            _economy.FetchCurrentUserInventory()
        );

    /// <summary>Once a new player sees it at a level that his introduction has chosen.</summary>
    private async Task OfferGold(RewardsPassChallengeReward level)
    {
        var offer = _dialogs.SpawnDialogWithData<RewardsPassUpsellOverlayViewModel>(level);
        if (offer is null || !_firstSeason.ShouldShowAutoHighlightedVipRewards(level.Level))
            return;
        _firstSeason.MarkSeenHighlightedRewardsVip();
        RewardsPassTaxonomy.TrackNuxPremiumRewardPassFTUESurfaced(level.Level);
        await offer.WhenClosed;
        RewardsPassTaxonomy.TrackNuxPremiumRewardPassFTUEFinished(level.Level);
    }

    /// <summary>
    /// Where gold has something to keep, at the last level, and once where new players are shown it, a free prize brings the
    /// pass to mind.
    /// </summary>
    private RewardsPassChallengeReward? FindOfferAfter(ClaimableItemModel claimed) =>
        claimed.Data.Vip != true
        && claimed.Data.ChallengeId == Season?.Id
        && Season?.RewardsPassChallengeRewards.Find(level => level.Level == claimed.Data.Level) is { } level
        && (
            level.Level == Season.LastUsualLevel
            || _pass.GetReward(level, isVip: true) is { IsThing: true }
            || _firstSeason.ShouldShowAutoHighlightedVipRewards(level.Level)
        )
            ? level
            : null;
}
