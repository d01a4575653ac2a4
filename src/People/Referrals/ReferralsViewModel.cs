/*
 * Feeds the referral dialog from TieredReferralManager. Goals, progress and unclaimed boxes are
 * read anew each time, but the friends to invite are taken once at initialization. Claiming goes
 * through TieredReferralUIManager, and CanClaim is announced again after it and whenever the
 * inventory changes.
 */
namespace Lexaloo.People;

/// <summary>What the player wins by bringing friends, and whom he could invite.</summary>
public sealed class ReferralsViewModel : DialogViewModelBase
{
    private static TieredReferralManager Referrals => ModelRoot.TieredReferralManager;

    public int FriendsBrought => Referrals.FriendsBrought;

    /// <summary>
    /// Tiers are sorted by number, so the last one is the highest: goals 1, 3 and 5 give 5. No
    /// goals give 0.
    /// </summary>
    public int LastGoal => Referrals.Tiers is [.., var last] ? last.Tier : 0;

    /// <summary>The boxes on the way.</summary>
    public IReadOnlyList<ProgressPointInfo> Steps =>
        [
            .. Referrals.Tiers.Select(static step => new ProgressPointInfo
            {
                ProgressPointState =
                    step.Tier <= Referrals.FriendsBrought
                        ? ProgressPointState.Completed
                        : ProgressPointState.Uncompleted,
            }),
        ];

    public bool CanClaim => Referrals.UnclaimedBoxes.Count > 0;

    public IReadOnlyList<UserModel> RecommendedInvites { get; private set; } = [];

    public bool HasNobodyToInvite => RecommendedInvites.Count == 0;

    public void OnClaimPressed() => Claim().DoNotAwait(Log<ReferralsViewModel>.Instance);

    public void OnInvitePressed() =>
        ModelRoot.InviteFriendsUIManager.ShowInviteFriendsScreen(InviteFriendsDialogEntryPoint.ReferralCell);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Taken before NotifyEverything, so that the list and HasNobodyToInvite are read with
        // their new content. The list then keeps its order while the dialog is open, even after an
        // invitation.
        RecommendedInvites = Referrals.GetFriendList();
        base.InitializeInternal(parent, data);
        // Boxes can come or go without a press in this dialog, and CanClaim has no setter that
        // would announce it.
        Events.Add<InventoryUpdatedEvent>(() => NotifyPropertyChanged(nameof(CanClaim)));
        NotifyEverything();
    }

    private async Task Claim()
    {
        await ModelRoot.TieredReferralUIManager.HandleClaimRewardPress();
        NotifyPropertyChanged(nameof(CanClaim));
    }
}
