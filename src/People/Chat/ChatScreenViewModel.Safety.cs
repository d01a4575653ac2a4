/*
 * Lets the player decide whom to hear: opting in, muting, reporting, blocking, and the ways to the
 * safety and settings dialogs. The button handlers track the press and hand the work to the
 * managers, and those that act on the opponent do nothing without one. `Guide` starts a sequence
 * that explains the chat in steps, sharing `_conversationId` and `_messages` with the rest of the
 * screen. It runs when the screen opens and again after the player opts in.
 */
using Brisko.Core.Tasks;

namespace Lexaloo.People;

// Whom the player wants to hear.
public sealed partial class ChatScreenViewModel
{
    private static readonly TimeSpan TaskDelayBeforeActivation = TimeSpan.FromMilliseconds(400);

    /// <summary>
    /// The guide that runs now or ran last. It starts out completed, so that the first call of
    /// `Guide` gets through.
    /// </summary>
    private Task _guiding = Task.CompletedTask;

    /// <summary>Shows once in each talk where to mute, report and block.</summary>
    public TooltipData SafetyIconTooltipAction { get; private set; } = TooltipData.Hide;

    /// <summary>The player wants to read the other one, and to be read.</summary>
    public void OptIntoConversationPressed()
    {
        if (OpponentUserModel is not { } opponent)
            return;
        // Recorded first, because `Follow` and `Guide` read the state anew. A guide that ended at
        // the question whether to talk can now go on to the tooltip.
        ModelRoot.ConversationManager.UpdateConversationOptIn(_conversationId, true);
        PlayerSafetyTaxonomy.TrackChatAcceptGateAcceptClicked(opponent.BriskoAccountId);
        ConversationTaxonomy.TrackOptInCtaButtonClicked("accept", GameId, opponent.BriskoAccountId);
        Follow();
        Guide();
    }

    public void OnMuteOrBlockButtonPressed()
    {
        if (OpponentUserModel is not { } opponent)
            return;
        // The callbacks below share `answer`, and a button has to set it before `OnClose` reads
        // it. Closing without a choice tracks "dismiss" with `isClick` false, muting tracks "mute"
        // with true.
        var (id, answer) = (opponent.BriskoAccountId, "dismiss");
        PlayerSafetyTaxonomy.TrackChatAcceptGateMuteBlockClicked(id);
        PlayerSafetyTaxonomy.TrackMuteOrBlockDialogAction(id, "view", isClick: false);
        ModelRoot.DialogManager.SpawnStandardDialog(
            ModelRoot.DialogManager.GetStandardDialogDataForProtoId("ChatMuteBlockDialog") with
            {
                LocReplacements = new Dictionary<string, object?> { ["userName"] = opponent.DisplayName },
                PrimaryCta = () =>
                {
                    answer = "mute";
                    ConversationTaxonomy.TrackOptInCtaButtonClicked(answer, GameId, id);
                    Manager.MuteConversation(opponent).DoNotAwait(Log<ChatScreenViewModel>.Instance);
                },
                SecondaryCta = () =>
                {
                    answer = "block";
                    Block(opponent);
                },
                OnClose = () =>
                    PlayerSafetyTaxonomy.TrackMuteOrBlockDialogAction(id, answer, isClick: answer != "dismiss"),
            }
        );
    }

    public void OnUnmutePressed()
    {
        if (OpponentUserModel is { } opponent)
            Manager.UnMuteConversation(opponent);
    }

    public void OnReportUserPressed()
    {
        if (OpponentUserModel is not { } opponent)
            return;
        PlayerSafetyTaxonomy.TrackPlayerSafetyReportAfterMute(opponent.BriskoAccountId);
        ModelRoot.PlayerSafetyUIManager.ReportUserFlow(opponent);
    }

    public void OnBlockUserPressed()
    {
        if (OpponentUserModel is not { } opponent)
            return;
        PlayerSafetyTaxonomy.TrackPlayerSafetyBlockAfterMute(opponent.BriskoAccountId);
        Block(opponent);
    }

    public void OnChatSafetyClicked()
    {
        // Both events can be tracked for one click, and the dialog opens even without an opponent.
        if (OpponentUserModel is { } opponent)
            PlayerSafetyTaxonomy.TrackPlayerSafetyIconClicked(opponent.BriskoAccountId);
        if (ConversationState == ConversationState.Disabled)
            PlayerSafetyTaxonomy.TrackChatDisabledConversationScreenPlayerSafetyIconClick();
        ModelRoot.DialogManager.SpawnDialogWithData<ChatSafetyScreenViewModel>();
    }

    public void OnChatSettingsPressed()
    {
        PlayerSafetyTaxonomy.TrackChatDisabledConversationScreenChatSettingsClick();
        ModelRoot.DialogManager.SpawnDialogWithData<GlobalChatSettingsScreenViewModel>();
    }

    /// <summary>
    /// The callback goes to the chat by its route and is static, so it holds on to no screen.
    /// </summary>
    public void OnGuestAuthSignInPressed() =>
        ModelRoot.LoginUIManager.ShowGuestAuthDialog(GuestAuthDialogType.GuestAuthPvpChat, static () =>
            ModelRoot.NavigationManager.NavigateTo(NavigationRoute.Chat)
        );

    private static void Block(UserModel opponent) =>
        ModelRoot.PlayerSafetyUIManager.BlockUserFlow(opponent, "chat", shouldNavigateToGamesList: true);

    /// <summary>Whoever agrees to talk before he is guided is guided once, as somebody who has agreed.</summary>
    private void Guide()
    {
        // A call during a running guide is dropped, not queued, so two never overlap.
        if (!_guiding.IsCompleted)
            return;
        _guiding = RunGuideSequence();
        _guiding.DoNotAwait(Log<ChatScreenViewModel>.Instance);
    }

    /// <summary>One thing at a time: how people talk here, whether the player wants to, and where to end it.</summary>
    private async Task RunGuideSequence()
    {
        await TaskUtil.Delay(TaskDelayBeforeActivation);
        // The screen may be gone after any wait, which is why this is asked again after each one
        // below. Bots get no guide.
        if (!this.IsAlive() || OpponentUserModel is not { IsBot: false } opponent)
            return;
        if (!ModelRoot.ConversationManager.HasShownCommunityGuidelinesDialog)
        {
            // If no dialog comes up, the guide ends below instead of going on without the
            // guidelines.
            var guidelines = ModelRoot.DialogManager.SpawnDialogWithData<CommunityGuidelinesDialogViewModel>();
            await guidelines.UntilClosed();
            if (!this.IsAlive() || guidelines is null)
                return;
            InputHelper?.Select();
        }
        // While the talk is awaited, `ConversationState` gives `Unavailable` in place of
        // `NotOptedIn`. Without this wait the question would be missed and the tooltip could come
        // too early.
        await ModelRoot.ConversationManager.IsKnown(_conversationId).WhenNotAwaited();
        if (!this.IsAlive())
            return;
        // At most one of the three branches runs. This one only tracks the view, since the state
        // itself decides what the screen shows.
        if (ConversationState == ConversationState.NotOptedIn)
        {
            PlayerSafetyTaxonomy.TrackChatAcceptGateView(opponent.BriskoAccountId);
            ConversationTaxonomy.TrackOptInScreenViewed(GameId, opponent.BriskoAccountId);
        }
        else if (Conversation is { HasSeenSafetyTooltip: false })
        {
            ModelRoot.ConversationManager.SetPlayerSafetyTooltipFlag(true, _conversationId);
            SafetyIconTooltipAction = TooltipData.Show();
            NotifyPropertyChanged(nameof(SafetyIconTooltipAction));
        }
        else if (!ModelRoot.ReportingUIManager.HasSeenPVPChatFtue && _messages?.FindNewestOfOthers() is { } cell)
        {
            // Marked as seen only when a cell was found to show it at. Otherwise the hint is left
            // for a later guide.
            ModelRoot.ReportingUIManager.SetPVPChatFtueSeen();
            cell.ShowReportFtue();
        }
    }
}
