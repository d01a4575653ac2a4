namespace Lexaloo.Board;

/// <summary>The coins that the player has. A tap may lead to the store.</summary>
public sealed class EconomyViewModel : CounterViewModel
{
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
}
