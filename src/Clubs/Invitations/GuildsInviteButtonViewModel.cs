namespace Lexaloo.Clubs;

/// <summary>Leads from the list of members to those who could be in it.</summary>
public sealed class GuildsInviteButtonViewModel : ViewModelBase
{
    public void OnInvitePressed()
    {
        GuildsTaxonomy.TrackGuildInfoInviteButtonClicked();
        ModelRoot.NavigationManager.NavigateTo(NavigationRoute.ClubsInvite);
    }
}
