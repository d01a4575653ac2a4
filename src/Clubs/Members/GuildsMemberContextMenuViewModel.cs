/*
 * Runs the menu for one club member: start a game with him, view, report or block him, or change
 * his standing in the club. Promotion, demotion and removal go through Change, which lets one run
 * at a time and keeps its task in _changing. ChangeAsync then waits for the verdict, closes the
 * menu and shows the outcome. Making him leader, demoting and removing him ask for confirmation
 * first; making him an officer doesn't. Rights and labels are read from the managers at each call,
 * so the events merely have them read again.
 */
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.People;

namespace Lexaloo.Clubs;

/// <summary>What the player can do about another member of his club. The back end has the last word.</summary>
public sealed class GuildsMemberContextMenuViewModel
    : DialogViewModelBase,
        IEventSubscriber<BlockedUsersUpdatedEvent>,
        IEventSubscriber<GuildMemberRoleChangedEvent>,
        IEventSubscriber<GuildMemberListUpdatedEvent>
{
    /// <summary>
    /// Set by InitializeInternal. Nearly all properties dereference it, so they can't be read
    /// before that.
    /// </summary>
    private UserModel _member = null!;
    /// <summary>
    /// The last change that was begun. It starts as a completed task so that the first change isn't
    /// held back.
    /// </summary>
    private Task _changing = Task.CompletedTask;

    public UserModel UserModel => _member;

    public string Username => _member.DisplayName;

    public string Handle => _member.Name is { Length: > 0 } name && name != Username ? $"@{name}" : "";

    public bool IsLeader => Guilds.IsCurrentGuildLeader;

    /// <summary>
    /// The &amp;&amp; binds before the ||: a leader passes whatever the member's role, an officer
    /// only when the other is a plain member, so officers can't remove each other or the leader.
    /// </summary>
    public bool CanRemove =>
        IsLeader || Guilds.IsCurrentGuildOfficer && Guilds.GetPlayerRole(_member) == GuildRole.Member;

    public bool IsOfficer => Guilds.GetPlayerRole(_member) == GuildRole.Officer;

    public LocKey OfficerKey => LocMain.Key(IsOfficer ? "guilds_member_demote" : "guilds_member_promote");

    public bool UserBlockedPlayer => _member.IsInGroup(UserGroup.BlockedUser);

    public LocKey BlockKey => LocMain.Key(UserBlockedPlayer ? "guilds_member_unblock" : "chat_block");

    /// <summary>Whoever has blocked the other one can still remove him.</summary>
    public bool ShouldEnableButtons => !ModelRoot.UserManager.IsApartFrom(_member.HqxId);

    private static GuildsManager Guilds => ModelRoot.GuildsManager;

    private Pid Player => _member.BriskoAccountId;

    public void OnStartGameButtonPressed()
    {
        // The menu closes in any case; where no game UI manager is found, no game is started.
        Close();
        ModelRoot
            .Find<IGameUIManager>()
            ?.StartCreateGameFlow(_member.HqxId, GameCreateType.ClubContextMenu)
            .DoNotAwait(Log<GuildsMemberContextMenuViewModel>.Instance);
    }

    public void OnViewProfilePressed()
    {
        GuildsTaxonomy.TrackContextMenuClick("view_profile", Player);
        ModelRoot.DialogManager.SpawnDialogWithData<PlayerCardCarouselDialogViewModel>(
            _member.HqxId,
            (PlayerCardModel[])[new(_member, "discover")]
        );
    }

    public void OnReportUserPressed()
    {
        GuildsTaxonomy.TrackContextMenuClick("report", Player);
        ModelRoot.DialogManager.SpawnDialogWithData<ChatSettingsReportAbuseViewModel>(_member);
    }

    public void OnBlockOrUnblockButtonPressed()
    {
        // Counted before the flow begins, while UserBlockedPlayer still tells the old state and
        // thus which button was pressed.
        GuildsTaxonomy.TrackContextMenuClick(UserBlockedPlayer ? "unblock" : "block", Player);
        if (UserBlockedPlayer)
            ModelRoot
                .PlayerSafetyUIManager.UnblockUserFlow()
                .DoNotAwait(Log<GuildsMemberContextMenuViewModel>.Instance);
        else
            ModelRoot.PlayerSafetyUIManager.BlockUserFlow(_member, "clubs", shouldNavigateToGamesList: false);
    }

    public void OnPromoteToLeaderPressed() =>
        Ask("ClubsPromoteLeaderConfirmationDialog", () => Change(() => Guilds.PromotePlayerToLeaderAsync(Player)));

    public void OnPromoteOrDemoteOfficerPressed()
    {
        // Change checks this too, but only here does it keep a second tap from being counted or
        // from opening another confirmation.
        if (!_changing.IsCompleted)
            return;
        GuildsTaxonomy.TrackContextMenuClick(IsOfficer ? "demote_officer" : "promote_to_officer", Player);
        // A demotion passes two counted dialogs, the question and the success message. A promotion
        // begins at once and has just the success message.
        if (IsOfficer)
            ShowCounted("ClubsOfficerDemotionConfirmationDialog", "officer_demotion_confirmation_screen", () =>
                Change(
                    () => Guilds.RemovePlayerFromOfficerAsync(Player),
                    () => ShowCounted("ClubsOfficerDemotedDialog", "officer_demotion_success_screen")
                )
            );
        else
            Change(
                () => Guilds.PromotePlayerToOfficerAsync(Player),
                () =>
                {
                    ModelRoot.GuildsUIManager.MarkOfficersKnown();
                    ShowCounted("ClubsOfficerSelectedDialog", "officer_promotion_success_screen");
                }
            );
    }

    public void OnRemoveMemberButtonPressed() =>
        Ask("ClubsRemoveMemberConfirmationDialog", () =>
            Change(() => Guilds.RemovePlayerFromCurrentGuildAsync(Player))
        );

    public void OnEvent(BlockedUsersUpdatedEvent eventData) => NotifyEverything();

    public void OnEvent(GuildMemberRoleChangedEvent eventData) => NotifyEverything();

    /// <summary>He may have left meanwhile.</summary>
    public void OnEvent(GuildMemberListUpdatedEvent eventData)
    {
        // When a change such as his removal is still running, the menu is left open here, because
        // ChangeAsync closes it when the answer comes.
        if (!Guilds.IsPlayerInGuild(Player) && _changing.IsCompleted)
            Close();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Without a valid member nothing is subscribed to or counted.
        if (!ValidateArguments(data, out _member))
            return;
        base.InitializeInternal(parent, data);
        Events.Add<BlockedUsersUpdatedEvent>(this);
        Events.Add<GuildMemberRoleChangedEvent>(this);
        Events.Add<GuildMemberListUpdatedEvent>(this);
        GuildsTaxonomy.TrackOpenContextMenu(Player);
        ModelRoot.GuildsUIManager.FollowHint(GuildHint.Members);
        NotifyEverything();
    }

    private void Ask(string dialogId, Action primary) =>
        ModelRoot.DialogManager.SpawnStandardDialog(About(dialogId) with { PrimaryCta = primary });

    /// <summary>Counts that the player sees it, and how he closes it.</summary>
    private void ShowCounted(string dialogId, string screen, Action? primary = null)
    {
        // Shared by both callbacks below. It stays "dismiss" unless the button sets it to "click",
        // so a press is counted rightly only if PrimaryCta runs before OnClose.
        var answer = "dismiss";
        GuildsTaxonomy.TrackOfficerScreen(Player, "view", screen);
        ModelRoot.DialogManager.SpawnStandardDialog(
            About(dialogId) with
            {
                PrimaryCta = () =>
                {
                    answer = "click";
                    primary?.Invoke();
                },
                OnClose = () => GuildsTaxonomy.TrackOfficerScreen(Player, answer, screen),
            }
        );
    }

    /// <summary>
    /// Fills the placeholders of a predefined dialog with the member's and the club's name. It
    /// needs only the stored member, so it also works for success messages that come after the menu
    /// has closed.
    /// </summary>
    private StandardDialogData About(string dialogId) =>
        ModelRoot.DialogManager.GetStandardDialogDataForProtoId(dialogId) with
        {
            LocReplacements = new Dictionary<string, object?>
            {
                ["username"] = Username,
                ["guildName"] = Guilds.CurrentGuild?.Name,
            },
        };

    /// <param name="tell">Says so afterwards.</param>
    private void Change(Func<Task<Verdict>> change, Action? tell = null)
    {
        // Needed even after a confirmation, since another change may have begun while the question
        // was open. The later one is dropped silently.
        if (!_changing.IsCompleted)
            return;
        _changing = ChangeAsync(change, tell);
        _changing.DoNotAwait(Log<GuildsMemberContextMenuViewModel>.Instance);
    }

    private async Task ChangeAsync(Func<Task<Verdict>> change, Action? tell)
    {
        // Declared outside the try so that only the request itself is covered: an error while
        // showing the outcome isn't taken for a refusal.
        Verdict verdict;
        try
        {
            verdict = await KeepUntil(change().WrapWithLoadingPage(ModelRoot.DialogManager));
        }
        catch (GuildErrorException e)
        {
            CloseIfOpen();
            ModelRoot.GuildsUIManager.TellRefusal(e);
            return;
        }
        CloseIfOpen();
        ModelRoot.DialogManager.SpawnVerdictDialog(verdict);
        // Each verdict is shown, but the success message follows only when the change was taken.
        if (verdict == Verdict.Taken)
            tell?.Invoke();
    }

    private void CloseIfOpen()
    {
        // The menu may have been closed while the answer was awaited.
        if (this.IsAlive())
            Close();
    }
}
