/*
 * Gives the friends tab its referral cell and handles links from players who invite. Items takes a
 * fresh snapshot of ReferralManager's state at each read. A link is handled only once the current
 * user is known, and ends in a dialog for those who can't be invited or in fetching the sender's
 * profile.
 */
using System.Globalization;

namespace Lexaloo.People;

/// <summary>Tells friends-to-be what an invitation brings, and follows the links of those who invite.</summary>
public sealed class ReferralsUIManager : InjectableBase, IDeepLinkHandler, IFriendsFeature
{
    private readonly ReferralManager _referrals;
    private readonly UserManager _users;
    private readonly DialogManager _dialogs;
    private readonly NavigationManager _navigation;

    public ReferralsUIManager(
        ReferralManager referrals,
        UserManager users,
        DialogManager dialogs,
        NavigationManager navigation,
        DeepLinkManager links
    )
    {
        (_referrals, _users, _dialogs, _navigation) = (referrals, users, dialogs, navigation);
        links.RegisterDeepLinkHandler(DeepLinkHandler.ReferralUIManager, this);
        Init(referrals, users, dialogs, navigation);
    }

    public string SectionId => "ReferralsInFriends";

    /// <summary>
    /// An empty list leaves the section without a cell.
    /// </summary>
    public IReadOnlyList<object> Items =>
        _referrals.IncludeInFeatureCarousel
            ? [new ReferralsWidget(_referrals.UserReferralState, _referrals.MovesLeft)]
            : [];

    /// <summary>Gets to know who invites, unless the player can't be invited any more.</summary>
    public async Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        // The checks below compare the sender with the current player and read his data, so they
        // have to wait for him.
        await _users.WhenCurrentUser;
        if (!_referrals.IsReferralRecipientEnabled)
            return;
        // NumberStyles.None takes plain digits alone: \"123\" passes, while \"-123\", \" 123\" and
        // a missing id fail. After a failure id is 0, which is why isKnown is tested first.
        var isKnown = long.TryParse(parameters.SenderId, NumberStyles.None, CultureInfo.InvariantCulture, out var id);
        var sender = new HqxId(id);
        // Turned away are an unreadable id, the player's own link, one who has already redeemed,
        // and one who is a recipient or a sender by now.
        if (
            !isKnown
            || sender == _users.CurrentUserId
            || _users.CurrentUser?.UserData.RedeemedReferrals == true
            || _referrals.UserReferralState != UserReferralState.ReferralStateNone
        )
            ShowIneligibleDialog();
        else if (_users.GetUser(sender) is null)
            await _users.FetchUsersAndProfilesByHqxIds(UserGroup.Miscellaneous, [sender]);
    }

    /// <summary>
    /// The way to the rules is a callback for the dialog to run, not a step taken here.
    /// </summary>
    private void ShowIneligibleDialog() =>
        _dialogs.SpawnStandardDialog("ReferralIneligibleDialog", () =>
            _navigation.NavigateTo(NavigationRoute.ReferralInfo)
        );
}
