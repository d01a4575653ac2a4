/*
 * Drives the chat cell of a request to join, with its answers, the player's card and two tooltips.
 * Both buttons go through Answer, which lets one answer run at a time, to AnswerAsync, which calls
 * GuildsUIManager. A guild error comes back as a tooltip on the cell, whose text
 * AcceptCtaTooltipKey picks. The hint for newcomers hangs on the shared Hint value and is worked
 * out anew when that changes.
 */
using Lexaloo.People;

namespace Lexaloo.Clubs;

/// <summary>Somebody who wants to join. Every member may let him in.</summary>
public sealed class GuildsChatJoinRequestViewModel : ChatMessageViewModelBase<GuildChatJoinRequestUIModel>
{
    /// <summary>
    /// Shared by accept and reject, so that neither can be sent while the other is under way.
    /// </summary>
    private Task _answering = Task.CompletedTask;

    public UserModel? User => MessageModel?.User;

    public string PlayerName => User?.DisplayName ?? "";

    public bool CanCurrentUserRejectJoinRequest => Guilds.IsCurrentGuildLeader || Guilds.IsCurrentGuildOfficer;

    /// <summary>Says why he couldn't be let in.</summary>
    public TooltipData AcceptCtaTooltipData { get; private set; } = TooltipData.Hide;

    /// <summary>
    /// Chosen when read, not when the answer failed: a guild that is full by then gives the first
    /// text, anything else the second.
    /// </summary>
    public LocKey AcceptCtaTooltipKey =>
        LocMain.Key(
            Guilds.IsGuildFull(Guilds.CurrentGuild)
                ? "guild_is_full_cannot_accept_tooltip"
                : "guild_player_ineligible_to_join_tooltip"
        );

    /// <summary>Whoever sees a request for the first time learns at the first of them that he may answer it.</summary>
    public TooltipData GuildsJoinRequestFtueTooltip =>
        ModelRoot.GuildsUIManager.Hint.Value == GuildHint.Requests
        && Object.IsActive
        && MessageModel?.Player == Guilds.CurrentGuildRequests.FirstOrDefault()?.Id
            ? TooltipData.Show()
            : TooltipData.Hide;

    private static GuildsManager Guilds => ModelRoot.GuildsManager;

    public void OnPressAccept() => Answer(accept: true);

    public void OnPressReject() => Answer(accept: false);

    public void OnCellPress()
    {
        // A player who isn't known yet has no card to show, so the press does nothing.
        if (User is { } user)
            ModelRoot.DialogManager.SpawnDialogWithData<PlayerCardCarouselDialogViewModel>(
                user.HqxId,
                (PlayerCardModel[])[new(user, "discover")]
            );
    }

    public void OnTooltipDismissedCallback(SceneObject tooltip) => SetTooltip(TooltipData.Hide);

    public void OnHintHidden(SceneObject hint) => ModelRoot.GuildsUIManager.Hint.Value = GuildHint.None;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        AcceptCtaTooltipData = TooltipData.Hide;
        base.InitializeInternal(parent, data);
        Events.Add(() => NotifyPropertyChanged(nameof(GuildsJoinRequestFtueTooltip)), ModelRoot.GuildsUIManager.Hint);
    }

    private void Answer(bool accept)
    {
        if (MessageModel is null || !_answering.IsCompleted)
            return;
        // The message is handed over as it is now, so the answer goes to the player whose cell was
        // pressed even if the cell changes while waiting.
        _answering = AnswerAsync(MessageModel, accept);
        _answering.DoNotAwait(Log<GuildsChatJoinRequestViewModel>.Instance);
    }

    private async Task AnswerAsync(GuildChatJoinRequestUIModel request, bool accept)
    {
        try
        {
            await (
                accept
                    ? ModelRoot.GuildsUIManager.AcceptJoinRequestAsync(request.Player)
                    : ModelRoot.GuildsUIManager.RejectJoinRequestAsync(request.Player)
            );
        }
        catch (GuildErrorException e)
        {
            // Only guild errors are handled here; any other exception stays in the task that
            // Answer passes to DoNotAwait with a log.
            Log<GuildsChatJoinRequestViewModel>.Warn("A request to join wasn't answered: {0}", e.Message);
            // The cell may show somebody else by now.
            if (this.IsAlive() && MessageModel == request)
                SetTooltip(TooltipData.Show());
        }
    }

    private void SetTooltip(TooltipData data)
    {
        AcceptCtaTooltipData = data;
        // The key goes first, so that the text is up to date when the tooltip opens.
        NotifyPropertyChanged(nameof(AcceptCtaTooltipKey));
        NotifyPropertyChanged(nameof(AcceptCtaTooltipData));
    }
}
