namespace Lexaloo.Goals;

/// <summary>What the gold pass brings, and what it costs.</summary>
public sealed class RewardsPassPurchaseDialogViewModel : DialogViewModelBase
{
    public string SeasonName => LocMain.Text(Pass.SeasonName.Key);

    public AssetRef<object>? Picture => AssetRef.Of($"pictures/pass/{Pass.Theme}/icon_vip");

    /// <summary>What the player would have at once.</summary>
    public int PrizesNow =>
        Pass.CurrentRewardsPassDooberChallenge is { } season
            ? season.RewardsPassChallengeRewards.Count(level => level.Level <= season.Level)
            : 0;

    /// <summary>The first of them, each kind once.</summary>
    public IEnumerable<RewardsPassRewardModel> Preview =>
        (Pass.CurrentRewardsPassDooberChallenge?.RewardsPassChallengeRewards ?? [])
            .Select(static level => Pass.GetReward(level, isVip: true))
            .OfType<RewardsPassRewardModel>()
            .DistinctBy(static reward => reward.FirstProductIdentifier)
            .Take(4);

    public string Price => Pass.VipPackage?.LocalizedCost ?? "";

    public bool IsBuying { get; private set; }

    private static RewardsPassManager Pass => ModelRoot.RewardsPassManager;

    public void Buy()
    {
        if (!IsBuying)
            BuyPass().DoNotAwait(Log<RewardsPassPurchaseDialogViewModel>.Instance);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }

    private async Task BuyPass()
    {
        SetBuying(true);
        var hasBought = await ModelRoot.RewardsPassUIManager.Buy();
        if (!this.IsAlive())
            return;
        SetBuying(false);
        if (!hasBought)
            return;
        Close();
        ModelRoot.DialogManager.SpawnDialogWithData<RewardsPassPremiumConfirmViewModel>();
    }

    private void SetBuying(bool isBuying)
    {
        IsBuying = isBuying;
        NotifyPropertyChanged(nameof(IsBuying));
    }
}
