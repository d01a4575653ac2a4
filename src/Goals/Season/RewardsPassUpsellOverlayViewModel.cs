namespace Lexaloo.Goals;

/// <summary>On a level that gives nothing for free, or less than gold: what the pass would bring there.</summary>
public sealed class RewardsPassUpsellOverlayViewModel : DialogViewModelBase
{
    private RewardsPassChallengeReward _level = null!;

    public int CurrentTierVisual => _level.Level + 1;

    public bool IsFinal => _level.Level == Pass.CurrentRewardsPassDooberChallenge?.LastUsualLevel;

    public LocKey SubtitleText => LocMain.Key(IsFinal ? "season_upsell_final" : "season_upsell");

    public AssetRef<object>? PassPicture => Pass.Theme.GetPicture("icon_vip");

    /// <summary>At the end that of all levels, without those that have a place of their own, else that of this one.</summary>
    public IEnumerable<RewardsPassRewardModel> Preview =>
        Pass
            .Rewards.Where(prize =>
                prize.IsVip
                && (
                    IsFinal
                        ? !RewardsPassExclusiveRewardsContainerViewModel.IsExclusive(prize)
                        : prize.Level == _level.Level
                )
            )
            .DistinctBy(static prize => prize.FirstProductIdentifier)
            .Take(4);

    /// <summary>What the level brings already shows.</summary>
    public bool HasExclusive =>
        RewardsPassExclusiveRewardsContainerViewModel.HasAny
        && !Preview.Any(RewardsPassExclusiveRewardsContainerViewModel.IsExclusive);

    /// <summary>Of this level.</summary>
    public string PrizeName => Pass.GetReward(_level, isVip: true)?.FullName ?? "";

    public bool IsPrizeNamed => !IsFinal;

    /// <summary>Whoever has come to the end has only the quiet left to look forward to.</summary>
    public bool IsQuiet => IsFinal && Pass.BringsQuiet;

    public long TimeLeft => Pass.TimeLeftInCurrentSeason;

    public string VipPackageCost => Pass.VipPackage?.LocalizedCost ?? "";

    private static RewardsPassManager Pass => ModelRoot.RewardsPassManager;

    /// <summary>Where the pass was offered, for statistics.</summary>
    private string Origin => _level.GrantClaimable is null ? "premium_upsell_empty_tier" : "premium_upsell";

    public void OnUpgradePressed() =>
        ModelRoot.RewardsPassUIManager.BuyAndThank(Origin).DoNotAwait(Log<RewardsPassUpsellOverlayViewModel>.Instance);

    public void CloseUpsell()
    {
        RewardsPassTaxonomy.TrackDialogClick(Origin, $"close_button_tier_{CurrentTierVisual}");
        Close();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _level))
            return;
        base.InitializeInternal(parent, data);
        Events.Add<ChallengesUpdatedEvent>(CloseWhenSold);
        RewardsPassTaxonomy.TrackDialogViewed(Origin);
        NotifyEverything();
    }

    /// <summary>Whoever changes his mind before he pays still has the offer.</summary>
    private void CloseWhenSold()
    {
        if (Pass.HasVipForCurrentSeason)
            Close();
    }
}
