namespace Lexaloo.Home;

/// <summary>Stands in the place of the games, and leads to the first one.</summary>
public sealed class NoGamesViewModel : ViewModelBase, IDataStateProvider
{
    /// <summary>The choice of an opponent may stand beside the list already.</summary>
    [Observe(ObserveFrequency.Frame)]
    public bool HasButton => !SidePane.Exists;

    protected override bool SupportsObserveAttribute => true;

    public string GetInitialState(object? data) => HasButton ? "with button" : "";

    public void BeginGame()
    {
        GameListTaxonomy.TrackNewGameButton("click");
        ModelRoot.NavigationManager.NavigateToNewGame();
    }
}
