namespace Lexaloo.Clubs;

/// <summary>Ends a list of which there is more.</summary>
public sealed class GuildsDiscoverShowMoreCellViewModel : ViewModelBase
{
    public void OnShowMorePress() => Object.Above<GuildsDiscoverViewModel>()?.OnShowMorePress();
}
