namespace Lexaloo.Clubs;

/// <summary>The first coins of the clubs are free.</summary>
public sealed class GuildsStoreFTUEOverlayViewModel : DialogViewModelBase
{
    public int CoinQuantity => ModelRoot.GuildsStoreUIManager.FreeCoins;

    /// <summary>The coins aren't there yet.</summary>
    public bool IsWaiting { get; private set; }

    public bool CanTake => !IsWaiting;

    public void OnCTAPressed()
    {
        if (IsWaiting)
            return;
        GuildsLeaderboardTaxonomy.TrackStoreFreeCoinFtueClicked();
        Take().DoNotAwait(Log<GuildsStoreFTUEOverlayViewModel>.Instance);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        GuildsLeaderboardTaxonomy.TrackStoreFreeCoinFtueViewed();
        NotifyEverything();
    }

    private async Task Take()
    {
        IsWaiting = true;
        NotifyEverything();
        if (!await ModelRoot.GuildsStoreUIManager.GrantFreeCoins())
            Log<GuildsStoreFTUEOverlayViewModel>.Warn("Failed Granting Free Club Coins");
        if (this.IsAlive())
            Close();
    }
}
