/*
 * Answers for one prize of the season, which InitializeInternal takes from the arguments. Texts
 * and flags are worked out on each read from that prize and its state in RewardsPassManager. From
 * here the player can go on to the collection or to the purchase, and both ways close the dialog
 * first.
 */
using Lexaloo.Common.Time;
using Lexaloo.People;

namespace Lexaloo.Goals;

/// <summary>What a prize of the season is, and when it comes.</summary>
public sealed class AchievementsDialogSeasonPassViewModel : RewardsPassThingViewModel
{
    /// <summary>
    /// Set by InitializeInternal; the properties read it without a check.
    /// </summary>
    private RewardsPassRewardModel _reward = null!;

    public override AssetRef<object>? Icon => _reward.Icon;

    public string RewardName => _reward.FullName;

    /// <summary>
    /// Counted from 0 in the model and from 1 for the player: 0 is shown as 1.
    /// </summary>
    public int Level => _reward.Level + 1;

    /// <summary>
    /// Owned is asked first, so a gold prize that is taken gets the text of a taken one.
    /// </summary>
    public LocKey BodyText =>
        LocMain.Key(
            IsOwned ? (Since.Length > 0 ? "season_prize_since" : "season_prize_taken")
            : _reward.IsVip ? "season_prize_gold"
            : "season_prize_free"
        );

    /// <summary>The day on which the player got it. Only of things, as others are used up.</summary>
    public string Since =>
        _reward is { IsThing: true, FirstProductIdentifier: { } id } && GetUnlockTime(id) is > 0 and var time
            ? LocTimeUtils.GetLocalizedDate(TimeUtils.Epoch.AddSeconds(time).ToLocalTime())
            : "";

    /// <summary>Later nobody gets it any more.</summary>
    public long TimeLeft => ModelRoot.RewardsPassManager.TimeLeftInCurrentSeason;

    public bool IsToCome => !IsOwned;

    /// <summary>It is for whoever buys the pass.</summary>
    public bool NeedsPass => !IsOwned && _reward.IsVip && ModelRoot.RewardsPassManager.IsVipForSale;

    /// <summary>The tokens are for this one.</summary>
    public bool HasCollection => Collection is not null;

    private CollectionModel? Collection =>
        _reward.FirstProductIdentifier is { } product && EconomyManager.IsProductCollectionCoin(product)
            ? ModelRoot.CollectionsManager.GetActiveCollectionByCollectionCoinIdentifier(product)
            : null;

    protected override CoinProductModel? Product => _reward.Line?.Product;

    private bool IsOwned => ModelRoot.RewardsPassManager.GetState(_reward) == RewardsPassRewardState.Claimed;

    public void ShowCollection()
    {
        Close();
        ModelRoot
            .CollectionsUIManager.ShowCollectionsScreen(Collection?.Id)
            .DoNotAwait(Log<AchievementsDialogSeasonPassViewModel>.Instance);
    }

    public void ShowPurchase()
    {
        Close();
        ModelRoot.RewardsPassUIManager.ShowVIPUnlockDialog("rewards_track");
    }

    /// <summary>
    /// In seconds since the epoch; 0 leaves Since empty. A tileset without CompletedAt gives 0 and
    /// isn't looked up among the frames.
    /// </summary>
    private static long GetUnlockTime(string id) =>
        ModelRoot.CustomTilesManager.TryGetUserDataForTileset(id, out var style)
            ? style.CompletedAt ?? 0
            : ModelRoot.ProfileFramesManager.GetUnlockTime(id);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Fills _reward, so it comes before the base, the count and the notification; if it fails,
        // none of them happens.
        if (!ValidateArguments(data, out _reward))
            return;
        base.InitializeInternal(parent, data);
        RewardsPassTaxonomy.TrackRewardTooltipViewed(_reward);
        NotifyEverything();
    }
}
