/*
 * Shows one ReferralsWidget, handed over as the first datum, as a cell whose text keys follow from
 * the widget's state and moves. The widget is a snapshot, so newer numbers reach the cell only
 * through another initialization.
 */
namespace Lexaloo.People;

/// <summary>Leads from the friends tab to an invitation, and says how far the own one is.</summary>
public sealed class CompactInviteReferralCellViewModel : ViewModelBase
{
    private ReferralsWidget _widget = new(UserReferralState.ReferralStateNone, 0);

    public int MovesLeft => _widget.MovesLeft;

    /// <summary>
    /// The moves matter only to a recipient: 1 gives the singular key, 3 and also 0 give the plural
    /// one.
    /// </summary>
    public string TitleKey =>
        !IsRecipient ? "referrals_widget_more_fun"
        : MovesLeft == 1 ? "referrals_moves_left"
        : "referrals_moves_left_plural";

    public string SubtitleKey =>
        IsRecipient ? "referrals_widget_receiver_mystery_box" : "referrals_widget_invite_friends_mystery_box";

    private bool IsRecipient => _widget.State == UserReferralState.ReferralStateRecipient;

    public void OnCellPress() =>
        ModelRoot.InviteFriendsUIManager.ShowInviteFriendsScreen(InviteFriendsDialogEntryPoint.ReferralCell);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _widget = (ReferralsWidget)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
