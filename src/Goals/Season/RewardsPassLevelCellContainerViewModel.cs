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

    public RewardsPassRewardModel? VipReward => ModelRoot.RewardsPassManager.GetReward(_level, isVip: true);

    public bool HasVipReward => VipReward is not null;

    private static RewardsPassDooberChallengeModel? Season =>
        ModelRoot.RewardsPassManager.CurrentRewardsPassDooberChallenge;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (data is not [RewardsPassChallengeReward level, ..])
            return;
        _level = level;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
