namespace Lexaloo.Goals;

/// <summary>Thanks whoever has bought the gold pass, and leads to its prizes.</summary>
public sealed class RewardsPassPremiumConfirmViewModel : DialogViewModelBase
{
    public AssetRef<object>? Picture => ModelRoot.RewardsPassManager.Theme.GetPicture("icon_vip");

    public int PrizesCount => ModelRoot.RewardsPassManager.Claimables.Count;

    public void ShowPrizes()
    {
        Close();
        ModelRoot.RewardsPassUIManager.ShowPrizes();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        RewardsPassTaxonomy.TrackDialogViewed("purchase_premium_success");
        NotifyEverything();
    }
}
