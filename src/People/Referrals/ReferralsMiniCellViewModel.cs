namespace Lexaloo.People;

/// <summary>Leads from the games to the friends whom the player could bring.</summary>
public sealed class ReferralsMiniCellViewModel : ViewModelBase
{
    public void ShowReferralsScreen() => ModelRoot.NavigationManager.NavigateTo(NavigationRoute.Referrals);
}
