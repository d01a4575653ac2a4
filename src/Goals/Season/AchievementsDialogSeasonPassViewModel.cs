namespace Lexaloo.Goals;

/// <summary>What a prize of the season is, and when it comes.</summary>
public sealed class AchievementsDialogSeasonPassViewModel : RewardsPassThingViewModel
{
    private RewardsPassRewardModel _reward = null!;

    public override AssetRef<object>? Icon => _reward.Icon;

    public string RewardName => _reward.FullName;

    public int Level => _reward.Level + 1;

    public LocKey BodyText =>
        LocMain.Key(
            IsOwned ? "season_prize_taken"
            : _reward.IsVip ? "season_prize_gold"
            : "season_prize_free"
        );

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

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _reward))
            return;
        base.InitializeInternal(parent, data);
        RewardsPassTaxonomy.TrackRewardTooltipViewed(_reward);
        NotifyEverything();
    }
}
