namespace Lexaloo.Goals;

/// <summary>Offers the next level to who is late, with what it brings.</summary>
public sealed class RewardsPassCoinCatchUpDialogViewModel : DialogViewModelBase
{
    public int NextLevel => (Season?.Level ?? 0) + 2;

    public int MissingKeys => Season is { } season ? season.LevelTarget - season.LevelProgress : 0;

    public int CoinCatchUpCost => Pass.NextLevelPackage?.CoinCost ?? 0;

    /// <summary>The golden one only for who has the pass.</summary>
    public IEnumerable<RewardsPassRewardModel> Preview =>
        Pass.Rewards.Where(prize => prize.Level == Season?.Level + 1 && (!prize.IsVip || Pass.HasVipForCurrentSeason));

    /// <summary>Some levels have only a golden prize.</summary>
    public bool HasPreview => Preview.Any();

    public LocKey Question => LocMain.Key(HasPreview ? "season_level_buy" : "season_level_buy_without_prize");

    private static RewardsPassManager Pass => ModelRoot.RewardsPassManager;

    private static RewardsPassDooberChallengeModel? Season => Pass.CurrentRewardsPassDooberChallenge;

    public void HandlePurchaseConfirm()
    {
        RewardsPassTaxonomy.TrackClickPurchaseTierWithCoins();
        Close();
        ModelRoot.RewardsPassUIManager.BuyNextLevel().DoNotAwait(Log<RewardsPassCoinCatchUpDialogViewModel>.Instance);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        RewardsPassTaxonomy.TrackCoinCatchupDialogView();
        NotifyEverything();
    }
}
