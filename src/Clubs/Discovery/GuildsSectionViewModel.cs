namespace Lexaloo.Clubs;

/// <summary>What stands between the clubs of a list. It belongs to <see cref="GuildsDiscoverViewModel"/>.</summary>
public sealed class GuildsSectionViewModel : ViewModelBase
{
    public void OnShowMorePress() => Object.Above<GuildsDiscoverViewModel>()?.OnShowMorePress();
}
