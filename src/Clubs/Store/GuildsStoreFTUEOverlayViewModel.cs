/*
 * Shows how many free coins the club store gives and reports the view and the tap; it grants
 * nothing itself, since GuildsStoreUIManager.ShowFTUEAsync starts the grant before it opens this
 * dialog.
 */
namespace Lexaloo.Clubs;

/// <summary>The first coins of the clubs are free.</summary>
public sealed class GuildsStoreFTUEOverlayViewModel : DialogViewModelBase
{
    public int CoinQuantity => ModelRoot.GuildsLeaderboardManager.FreeStoreCoins;

    public void OnCTAPressed()
    {
        GuildsLeaderboardTaxonomy.TrackStoreFreeCoinFtueClicked();
        Close();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        GuildsLeaderboardTaxonomy.TrackStoreFreeCoinFtueViewed();
        NotifyEverything();
    }
}
