using Lexaloo.Board;

namespace Lexaloo.Goals;

/// <summary>After a turn: prizes of the season wait, or there could be golden ones.</summary>
public sealed class RewardsPassAfterTurnBannerViewModel : AfterTurnBannerViewModel
{
    public AssetRef<object>? Sign => ModelRoot.RewardsPassManager.Theme.GetPicture(HasPrizes ? "icon" : "icon_vip");

    public int PrizesCount => ModelRoot.RewardsPassManager.Claimables.Count;

    public LocKey Text => LocMain.Key(HasPrizes ? "season_pass_thanks_body" : "season_pass_offer");

    private bool HasPrizes => PrizesCount > 0;

    public void OnPress()
    {
        RewardsPassTaxonomy.TrackRewardPassATUXBanner(isClicked: true);
        Dialog?.HandleAfterTurnCellCtaPress();
        if (HasPrizes)
            ModelRoot.RewardsPassUIManager.ShowPrizes();
        else
            ModelRoot.RewardsPassUIManager.ShowVIPUnlockDialog("ads_eligible_upsell_atux");
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        ModelRoot.SeasonNewsUIManager.MarkAfterTurnBannerShown();
        RewardsPassTaxonomy.TrackRewardPassATUXBanner(isClicked: false);
        NotifyEverything();
    }
}
