namespace Lexaloo.Goals;

/// <summary>A level on the season's way, between its two prizes.</summary>
public sealed class RewardsPassLevelCellContainerViewModel : ViewModelBase
{
    private RewardsPassChallengeReward _level = null!;

    public int Level => _level.Level + 1;

    public bool IsReached => _level.Level <= UI.ShownLevel;

    public bool IsCurrent => _level.Level == UI.ShownLevel;

    /// <summary>Something more than the season's usual way.</summary>
    public bool IsBonus => _level.BonusLevel == true;

    /// <summary>The name of its picture in the season's theme.</summary>
    public string Look =>
        IsReached ? "level_reached"
        : IsBonus ? "level_bonus"
        : "level_ahead";

    public AssetRef<object>? Disc => Pass.Theme.GetPicture(Look);

    public bool HasWayBelow => _level.Level > 0;

    public RewardsPassRewardModel? FreeReward => Pass.GetReward(_level, isVip: false);

    public bool HasFreeReward => FreeReward is not null;

    /// <summary>Where nothing is free, the gold pass is offered.</summary>
    public bool ShowsUpsell => !HasFreeReward && Pass.IsVipForSale;

    public AssetRef<object>? PassPicture => Pass.Theme.GetPicture("icon_vip");

    public RewardsPassRewardModel? VipReward => Pass.GetReward(_level, isVip: true);

    public bool HasVipReward => VipReward is not null;

    /// <summary>The next level can be bought by whoever is late.</summary>
    public bool ShouldShowCoinCatchUp =>
        _level.Level == Pass.CurrentRewardsPassDooberChallenge?.Level + 1
        && !UI.IsLevelToShow
        && Pass.NextLevelPackage is not null;

    public int UnlockNextLevelCost => Pass.NextLevelPackage?.CoinCost ?? 0;

    public TooltipData ShowCoinCatchupTooltip { get; private set; } = TooltipData.Hide;

    private static RewardsPassManager Pass => ModelRoot.RewardsPassManager;

    private static RewardsPassUIManager UI => ModelRoot.RewardsPassUIManager;

    public void ShowPurchase() =>
        ModelRoot.DialogManager.SpawnDialogWithData<RewardsPassUpsellOverlayViewModel>(_level);

    public void OnCatchUpPressed()
    {
        RewardsPassTaxonomy.TrackCoinCatchupClick();
        ModelRoot.DialogManager.SpawnDialogWithData<RewardsPassCoinCatchUpDialogViewModel>();
    }

    /// <summary>The player has got further, or the offer has come.</summary>
    public void Update()
    {
        NotifyEverything();
        if (!ShouldShowCoinCatchUp || ModelRoot.SeasonNewsUIManager.IsGreetingDue || !UI.ShouldShowCatchUpHint())
            return;
        UI.MarkCatchUpHintSeen();
        ShowCoinCatchupTooltip = TooltipData.Show();
        NotifyPropertyChanged(nameof(ShowCoinCatchupTooltip));
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (data is not [RewardsPassChallengeReward level, ..])
            return;
        _level = level;
        base.InitializeInternal(parent, data);
        ShowCoinCatchupTooltip = TooltipData.Hide;
        Update();
    }
}
