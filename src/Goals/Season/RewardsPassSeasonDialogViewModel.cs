namespace Lexaloo.Goals;

/// <summary>Greets the player in a season, and shows what only this one has. From his second season on it offers gold.</summary>
public sealed class RewardsPassSeasonDialogViewModel : SeasonDialogViewModelBase
{
    private bool _isFirst;

    public string Greeting => Theme.Greeting;

    /// <summary>To keep, each with the season's name.</summary>
    public IEnumerable<RewardsPassRewardModel> Preview =>
        ModelRoot.RewardsPassManager.Rewards.Where(static prize => prize.IsThing);

    public bool CanBuy => !_isFirst && ModelRoot.RewardsPassManager.IsOfferedAlongTheWay;

    public string Price => ModelRoot.RewardsPassManager.VipPackage?.LocalizedCost ?? "";

    /// <summary>Whoever is here for the first time is told how it works.</summary>
    public void Begin()
    {
        Close();
        BeginSeason().DoNotAwait(Log<RewardsPassSeasonDialogViewModel>.Instance);
    }

    public void ShowPurchase()
    {
        Close();
        ModelRoot.RewardsPassUIManager.ShowVIPUnlockDialog("start_of_season_purchase");
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _isFirst))
            return;
        base.InitializeInternal(parent, data);
        RewardsPassTaxonomy.TrackPurchaseDialogViewed(CanBuy ? "start_of_season_purchase" : "start_of_season_explore");
        NotifyEverything();
    }

    private async Task BeginSeason()
    {
        if (_isFirst && ModelRoot.RewardsPassUIManager.ShowInfoDialog() is { } info)
            await info.WhenClosed;
        if (ModelRoot.RewardsPassUIManager.OpenScreen is null)
            ModelRoot.RewardsPassUIManager.ShowPrizes();
    }
}
