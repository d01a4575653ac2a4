namespace Lexaloo.People;

/// <summary>Leads to all ways to a new game.</summary>
public sealed class StartGameCellViewModel : ViewModelBase
{
    public void OnCellClick() => ModelRoot.NavigationManager.NavigateToNewGame();
}
