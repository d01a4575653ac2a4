using Lexaloo.Store;

namespace Lexaloo.Goals;

/// <summary>A level on the season's way, between its two prizes.</summary>
public sealed class RewardsPassLevelCellContainerViewModel : ViewModelBase
{
    private RewardsPassChallengeReward _level = null!;

    public int Level => _level.Level + 1;

    public bool IsReached => _level.Level <= Season?.Level;

    /// <summary>Something more than the season's usual way.</summary>
    public bool IsBonus => _level.BonusLevel == true;

    public AssetRef<object>? Disc =>
        AssetRef.Of(
            $"pictures/pass/{ModelRoot.RewardsPassManager.Theme}/{(
                IsReached ? "level_reached"
                : IsBonus ? "level_bonus"
                : "level_ahead"
            )}"
        );

    public bool IsFirst => _level.Level == 0;

    public bool HasWayBelow => !IsFirst;

    public RewardsPassRewardModel? FreeReward => ModelRoot.RewardsPassManager.GetReward(_level, isVip: false);

    public bool HasFreeReward => FreeReward is not null;

    /// <summary>Where nothing is free, the gold pass is offered.</summary>
    public bool ShowsUpsell =>
        !HasFreeReward
        && !ModelRoot.RewardsPassManager.HasVipForCurrentSeason
        && ModelRoot.RewardsPassManager.VipPackage is not null;

    public AssetRef<object>? PassPicture => AssetRef.Of($"pictures/pass/{ModelRoot.RewardsPassManager.Theme}/icon_vip");

    public RewardsPassRewardModel? VipReward => ModelRoot.RewardsPassManager.GetReward(_level, isVip: true);

    public bool HasVipReward => VipReward is not null;

    /// <summary>The next level can be bought by whoever is late.</summary>
    public bool CanUnlock => Unlock is not null;

    public int UnlockCost => Unlock?.CoinCost ?? 0;

    private PackageModel? Unlock =>
        _level.Level == Season?.Level + 1
            ? ModelRoot.EconomyManager.GetPackageModel($"season_level_{Season!.StartedAtTimestamp}_{_level.Level}")
            : null;

    private static RewardsPassDooberChallengeModel? Season =>
        ModelRoot.RewardsPassManager.CurrentRewardsPassDooberChallenge;

    public void ShowPurchase() => ModelRoot.DialogManager.SpawnDialogWithData<RewardsPassPurchaseDialogViewModel>();

    public void BuyLevel()
    {
        if (Unlock is { } package)
            ModelRoot
                .StoreUIManager.PurchasePackage(package, "season_pass")
                .DoNotAwait(Log<RewardsPassLevelCellContainerViewModel>.Instance);
    }

    /// <summary>The player has got further, or the offer has come.</summary>
    public void Update() => NotifyEverything();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (data is not [RewardsPassChallengeReward level, ..])
            return;
        _level = level;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
