using Lexaloo.People;

namespace Lexaloo.Home;

/// <summary>Offers above the games to invite somebody.</summary>
public sealed class InviteFriendsCardViewModel : FeatureCarouselSectionViewModel
{
    public override void OnSectionClick()
    {
        base.OnSectionClick();
        ModelRoot.InviteFriendsUIManager.ShowInviteFriendsScreen(InviteFriendsDialogEntryPoint.ReferralCell);
    }
}
