/*
 * Fills the referral cells and the referral dialog with made-up data. Cards needs only widgets,
 * while TwoOfFive logs in first and then overwrites the experiment and the user's tier before it
 * opens the dialog.
 */
namespace Lexaloo.People;

internal static class ReferralSamples
{
    private const string Box = "lxo3_mystery_box_gold_referral_sender";

    /// <summary>Among friends and among games.</summary>
    [Sample]
    public static void Cards(ModelRoot root) =>
        PanelScreen.ShowCards(
            (
                "people/CompactInviteReferralCell",
                [new ReferralsWidget(UserReferralState.ReferralStateRecipient, MovesLeft: 3)]
            ),
            ("people/CompactInviteReferralCell", [new ReferralsWidget(UserReferralState.ReferralStateSender, 0)]),
            ("people/ReferralsMiniCell", [])
        );

    [Sample]
    public static async Task TwoOfFive(ModelRoot root)
    {
        await FriendSamples.LogIn(root);
        FriendSamples.Meet(root);
        // Builds the inside of a JSON object with the keys \"1\" to \"5\", each with the same box.
        // The tripled braces below add the object's own braces around it.
        var steps = string.Join(", ", Enumerable.Range(1, 5).Select(static step => $"\"{step}\": \"{Box}\""));
        root.ExvoManager.Model.Results["lxo3_tiered_referrals"] = new(
            "lxo3_tiered_referrals",
            "sample",
            new Dictionary<string, string>
            {
                ["enabled"] = "true",
                ["tier_goal_reward"] = $"{{{steps}}}",
                ["lapsed_threshold_in_day"] = "0",
            }
        );
        // With goals 1 to 5, a tier of 2 shows the first two steps as completed and the other
        // three as open.
        root.UserManager.CurrentUser!.UserData.ReferralTier = 2;
        root.DialogManager.SpawnDialogWithData<ReferralsViewModel>();
    }
}
