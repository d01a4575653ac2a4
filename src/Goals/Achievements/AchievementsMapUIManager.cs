/*
 * Claims all unclaimed level prizes in one request and shows what came. ClaimRewards guards
 * against a second run, waits for Claim behind a loading page, and reports the frames whether or
 * not it succeeded. A null result leads to the error dialog; otherwise the countable prizes are
 * shown in a summary, followed by a dialog for frames and tile styles.
 */
using Lexaloo.Store;

namespace Lexaloo.Goals;

/// <summary>Brings the player all that waits for his levels, and shows it.</summary>
public sealed class AchievementsMapUIManager : InjectableBase
{
    private readonly EconomyManager _economy;
    private readonly RewardsManager _rewards;
    private readonly RewardsUIManager _shows;
    private readonly DialogManager _dialogs;
    private readonly UserManager _users;
    private readonly Observable<bool> _isClaiming = new(false);

    public AchievementsMapUIManager(
        EconomyManager economy,
        RewardsManager rewards,
        RewardsUIManager shows,
        DialogManager dialogs,
        UserManager users
    )
    {
        (_economy, _rewards, _shows) = (economy, rewards, shows);
        (_dialogs, _users) = (dialogs, users);
        Init(economy, rewards, shows, dialogs, users);
    }

    /// <summary>Without an answer it comes later by itself.</summary>
    public async Task ClaimRewards()
    {
        // Copied before the request, so that the tracking afterwards speaks of the same items even
        // if the unclaimed ones have changed by then.
        ClaimableItemModel[] items = [.. _economy.UnclaimedAchievementRewardsItems()];
        if (_isClaiming.Value || items.Length == 0)
            return;
        // Held to the end of the method, so a further tap does nothing while the prizes are still
        // being shown.
        using var claim = _isClaiming.Begin();
        var prizes = await Claim(items).WrapWithLoadingPage(_dialogs);
        CountFrames(items, isClaimed: prizes is not null);
        if (prizes is null)
        {
            AchievementsTaxonomy.TrackAchievementLevelUpClaimError(items.Select(static item => item.Id));
            _dialogs.SpawnStandardDialog("AchievementsClaimErrorMessageDialog");
        }
        else
            await ShowAchievementsRewardDialog(prizes);
    }

    /// <summary>
    /// Null stands for a claim without an answer, which the caller tells apart from prizes; the
    /// lists that come back for the items are merged into one.
    /// </summary>
    private async Task<MysteryBoxRewardsData?> Claim(IReadOnlyList<ClaimableItemModel> items) =>
        await _economy.ClaimClaimableInventoryItems([.. items.Select(static item => item.Id)]) is { } claimed
            ? _rewards.GenerateMysteryBoxRewardsData([.. claimed.Values.SelectMany(static one => one)])
            : null;

    /// <summary>What can be counted comes on one page, then what can be put on.</summary>
    private async Task ShowAchievementsRewardDialog(MysteryBoxRewardsData prizes)
    {
        var things = prizes.Take(IsWorn);
        var unseen = _shows.KeepUnseen(things);
        var player = _users.CurrentUserId;
        foreach (var thing in things)
            StoreTaxonomy.TrackCosmeticObtained(_economy.GetCoinProductModel(thing.ProductIdentifier), "earned");
        if (!prizes.IsEmpty)
            await _shows.ShowSummary(Task.FromResult<MysteryBoxRewardsData?>(prizes));
        // The summary may stay open for long. If another user is current by then, the things
        // aren't shown to him, nor marked as seen.
        if (things.Count == 0 || player != _users.CurrentUserId)
            return;
        // The whole list is a single argument of the dialog, hence the outer brackets. No product
        // is null here, as IsWorn turns down those that aren't found.
        _dialogs.SpawnDialogWithData<AchievementsRewardUnlockViewModel>([
            things.Select(thing => _economy.GetCoinProductModel(thing.ProductIdentifier)!).ToList(),
        ]);
        _shows.MarkSeen(unseen);
    }

    /// <summary>
    /// Runs after success and failure alike; a package that isn't found adds nothing.
    /// </summary>
    private void CountFrames(IEnumerable<ClaimableItemModel> items, bool isClaimed)
    {
        foreach (var item in items)
        foreach (var line in _economy.GetPackageModel(item.Data.PackageIdentifier)?.PackageProducts ?? [])
            if (line.Product.ProductType.Value == CoinProductType.ProfileFrame)
                InventoryTaxonomy.TrackCollectRewards(
                    line.ProductIdentifier,
                    _users.CurrentUser?.UserData.Level ?? 0,
                    isClaimed
                );
    }

    /// <summary>
    /// An unknown product gives false, and so stays among the prizes of the summary.
    /// </summary>
    private bool IsWorn(MysteryBoxNormalReward prize) =>
        _economy.GetCoinProductModel(prize.ProductIdentifier)?.ProductType.Value
            is CoinProductType.ProfileFrame
                or CoinProductType.Tileset;
}
