namespace Lexaloo.Board;

/// <summary>The coins that the player has.</summary>
public sealed class EconomyViewModel : ViewModelBase, IEventSubscriber<CoinBalanceUpdatedEvent>
{
    /// <summary>No number before there is one.</summary>
    public string CoinBalance =>
        ModelRoot.EconomyManager.HasFetchedInventorySinceColdLaunch.IsAwaited
            ? ""
            : StringFormatUtility.FormatLong(ModelRoot.EconomyManager.CoinBalance);

    public void OnWalletClick()
    {
        EconomyTaxonomy.TrackCurrencyHudView();
        var route = ModelRoot.NavigationManager.CurrentRoute.Value?.RouteName;
        if (route == NavigationRoute.Games)
            EconomyTaxonomy.TrackHudLexa1CoinsButtonClicked();
        // Who is there already keeps the way back.
        if (route != NavigationRoute.Store)
            ModelRoot.NavigationManager.NavigateTo(NavigationRoute.Store);
    }

    public void OnEvent(CoinBalanceUpdatedEvent eventData) => ShowBalance();

    protected override void HandleModelRootReady()
    {
        Events.Add<CoinBalanceUpdatedEvent>(this);
        Events.Add(ShowBalance, ModelRoot.EconomyManager.HasFetchedInventorySinceColdLaunch);
        Initialize();
    }

    private void ShowBalance() => NotifyPropertyChanged(nameof(CoinBalance));
}
