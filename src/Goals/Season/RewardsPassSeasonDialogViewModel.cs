namespace Lexaloo.Goals;

/// <summary>
/// Greets the player in a season, and shows what only this one has. In his first season it offers to say how it works, and
/// from the second on gold.
/// </summary>
public sealed class RewardsPassSeasonDialogViewModel : SeasonDialogViewModelBase
{
    private bool _isFirst;

    public bool IsFirst => _isFirst;

    /// <summary>Whoever is new may have come in its last days.</summary>
    public long TimeLeft => ModelRoot.RewardsPassManager.TimeLeftInCurrentSeason;

    public string Greeting => Theme.Greeting;

    /// <summary>To keep, each with the season's name.</summary>
    public IEnumerable<RewardsPassRewardModel> Preview =>
        ModelRoot.RewardsPassManager.Rewards.Where(static prize => prize.IsThing);

    /// <summary>Who has had all of it gets coins in its place.</summary>
    public bool HasPreview => Preview.Any();

    public bool CanBuy => !_isFirst && ModelRoot.SeasonNewsUIManager.OffersGold;

    public string Price => ModelRoot.RewardsPassManager.VipPackage?.LocalizedCost ?? "";

    public void Begin()
    {
        Close();
        ShowSeason();
    }

    public void Explain()
    {
        Close();
        ExplainSeason().DoNotAwait(Log<RewardsPassSeasonDialogViewModel>.Instance);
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

    private static async Task ExplainSeason()
    {
        await ModelRoot.RewardsPassUIManager.ShowInfoDialog().UntilClosed();
        ShowSeason();
    }

    private static void ShowSeason()
    {
        if (ModelRoot.RewardsPassUIManager.OpenScreen is null)
            ModelRoot.RewardsPassUIManager.ShowPrizes();
    }
}
