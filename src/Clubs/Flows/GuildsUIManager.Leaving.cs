/*
 * Takes a player out of his club in a fixed order: he confirms in a dialog, a leader may choose
 * who follows him, and then the back end is asked to let him go. LeaveCurrentGuild runs these
 * steps and reads the membership again before the last one, since it can change while dialogs are
 * open. Staying in the first dialog ends the flow before anything has changed.
 */
namespace Lexaloo.Clubs;

// How a player leaves a club.
public sealed partial class GuildsUIManager
{
    /// <summary>Asks first. Whom a leader chooses follows him, else the back end finds somebody.</summary>
    /// <param name="next">The club that the player wants to join instead.</param>
    /// <returns>Whether the player has left.</returns>
    public async Task<bool> LeaveCurrentGuild(GuildModel? next = null)
    {
        if (!_guilds.IsInGuild || !await IsLeavingMeant(next))
            return false;
        // Comes before leaving because it reads the rank and the members from the current club.
        await SelectNewLeaderIfNeeded();
        // Another device may have been faster.
        if (_guilds.IsInGuild)
            await _guilds.LeaveCurrentGuildAsync().WrapWithLoadingPage(_dialogs);
        // Also reached when the club was gone before the call; a call that fails throws instead.
        return true;
    }

    /// <summary>The highest level first.</summary>
    public IReadOnlyList<UserModel> GetGuildMembersSortedByAchievement(GuildModel? guild) =>
        [
            .. _guilds
                .GetGuildMembers(guild)
                .OrderByDescending(static member => member.Level ?? -1)
                .ThenBy(static member => member.DisplayName, StringComparer.CurrentCultureIgnoreCase),
        ];

    /// <summary>With two members there is nobody to choose from.</summary>
    private async Task SelectNewLeaderIfNeeded()
    {
        // A club of 3 leaves two candidates and goes on; one of 2 stops here. A null club makes
        // the comparison false, so it doesn't stop a leader.
        if (!_guilds.IsCurrentGuildLeader || _guilds.CurrentGuild?.MemberCount <= 2)
            return;
        IReadOnlyList<UserModel> others =
        [
            .. GetGuildMembersSortedByAchievement(_guilds.CurrentGuild).Where(static member => !member.IsCurrentUser),
        ];
        // Only the closing is awaited. Whether somebody was chosen isn't looked at, so leaving
        // goes on either way.
        await _dialogs.SpawnDialogWithData<GuildsLeaderSelectionViewModel>(others).UntilClosed();
    }

    private async Task<bool> IsLeavingMeant(GuildModel? next)
    {
        // Only the primary button sets this, so closing the dialog in another way counts as
        // staying.
        var isMeant = false;
        var dialog = _dialogs.SpawnStandardDialog(
            new StandardDialogData
            {
                TitleText = next is null ? "guilds_leave_dialog_title" : "guilds_change_dialog_title",
                LocReplacements = new Dictionary<string, object?>
                {
                    ["guild_name"] = _guilds.CurrentGuild?.Name,
                    ["next_name"] = next?.Name,
                },
                BodyText =
                    !_guilds.IsCurrentGuildLeader ? "guilds_leave_dialog_message_member"
                    : _guilds.CurrentGuild?.MemberCount == 1 ? "guilds_leave_dialog_message_leader_last_member"
                    : "guilds_leave_dialog_message_leader",
                PrimaryCtaText = "guilds_leave_dialog_button",
                PrimaryPurpose = ButtonPurpose.Loses,
                SecondaryCtaText = "dialog_stay",
                SecondaryButtonVariant = ButtonVariant.SolidBorder,
                PrimaryCta = () => isMeant = true,
            }
        );
        // No dialog means no consent, and nothing is tracked.
        if (dialog is null)
            return false;
        GuildsTaxonomy.TrackLeaveDialogViewed();
        await dialog.WhenClosed;
        if (isMeant)
            GuildsTaxonomy.TrackLeaveDialogLeaveClick();
        else
            GuildsTaxonomy.TrackLeaveDialogDismissClick();
        return isMeant;
    }
}
