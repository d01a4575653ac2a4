/*
 * Lets the player mute, report or block the opponent, delete the talk or go to the chat settings.
 * The opponent is read once from the game on the board during initialization, while the
 * conversation is looked up anew each time it is needed. Each action tracks the press first and
 * then hands the work to a manager. Events about messages, muting and settings lead to Notify,
 * which refreshes what depends on them.
 */
namespace Lexaloo.People;

/// <summary>What the player can do about the opponent of the game on the board.</summary>
public sealed class ChatSafetyScreenViewModel : DialogViewModelBase, IAboutPlayer
{
    /// <summary>
    /// Stays the same while the screen is open, even if another game comes onto the board. It is
    /// null without a game, and then muting, reporting, blocking and deleting do nothing.
    /// </summary>
    public UserModel? OpponentUserModel { get; private set; }

    public string OpponentName => OpponentUserModel?.DisplayName ?? "";

    /// <summary>
    /// A talk that doesn't exist yet counts as not muted, so the first press mutes.
    /// </summary>
    public bool IsConversationMuted => Conversation is { IsMuted: true };

    public bool CanDeleteMessages => Conversation?.GetConversationMessages().Any() == true;

    /// <summary>Nobody can write anyway, so there is nothing to mute or to delete.</summary>
    public bool HideMuteCard =>
        !ModelRoot.SettingsManager.SettingCurrentlyEnabled(SettingsListItem.GlobalChatSettings)
        || OpponentUserModel is { } opponent && ModelRoot.PlayerSafetyManager.IsChatRestrictedForOpponent(opponent);

    public static bool HasChatSettings => ModelRoot.PlayerSafetyManager.GlobalChatSwitchEnabled;

    /// <summary>
    /// Not kept in a field, so muting and deleting work on what the ConversationManager knows at
    /// that moment.
    /// </summary>
    private ConversationModel? Conversation =>
        OpponentUserModel is { } opponent
            ? ModelRoot.ConversationManager.GetConversationForPartner(opponent.BriskoAccountId)
            : null;

    public void OnToggleMute()
    {
        if (OpponentUserModel is not { } opponent)
            return;
        var id = opponent.BriskoAccountId;
        // Tracked before the change, so the name says what the press is about to do and not what
        // state it found: a muted talk gives unmute_header.
        PlayerSafetyTaxonomy.TrackPlayerSafetyOptionsMenuAction(
            "chat",
            IsConversationMuted ? "unmute_header" : "mute_header",
            id,
            "click",
            options: null
        );
        if (IsConversationMuted)
        {
            PlayerSafetyTaxonomy.TrackPlayerSafetyUnmutesOpponent(id);
            ModelRoot.ChatUIManager.UnMuteConversation(opponent);
        }
        else
        {
            PlayerSafetyTaxonomy.TrackPlayerSafetyMutesOpponent(id);
            // Not awaited, so the screen stays usable. If the change is refused, ChatUIManager
            // shows the failure dialog, as it does for unmuting.
            ModelRoot.ChatUIManager.MuteConversation(opponent).DoNotAwait(Log<ChatSafetyScreenViewModel>.Instance);
        }
        // Refreshes the switch right after the press; a change that arrives later comes through
        // ConversationMuteUpdatedEvent.
        NotifyPropertyChanged(nameof(IsConversationMuted));
    }

    public void OnReportUserPressed()
    {
        if (OpponentUserModel is not { } opponent)
            return;
        PlayerSafetyTaxonomy.TrackPlayerSafetyReportOpponent(opponent.BriskoAccountId);
        ModelRoot.PlayerSafetyUIManager.ReportUserFlow(opponent);
    }

    public void OnBlockUserPressed()
    {
        if (OpponentUserModel is not { } opponent)
            return;
        PlayerSafetyTaxonomy.TrackPlayerSafetyBlockOpponent(opponent.BriskoAccountId);
        ModelRoot.PlayerSafetyUIManager.BlockUserFlow(opponent, "chat", shouldNavigateToGamesList: true);
    }

    public void OnChatSettingsPressed()
    {
        PlayerSafetyTaxonomy.TrackGoToGlobalChatFromChatSafety();
        ModelRoot.DialogManager.SpawnDialogWithData<GlobalChatSettingsScreenViewModel>();
    }

    public void OnLearnMorePressed()
    {
        // Only the tracking needs an opponent; the rules open without one too.
        if (OpponentUserModel is { } opponent)
            PlayerSafetyTaxonomy.TrackPlayerSafetyLearnMore(opponent.BriskoAccountId);
        ModelRoot.ShowChatRules();
    }

    public void OnDeleteAllMessagePressed()
    {
        // Without any message there is nothing to confirm, so no dialog opens and nothing is
        // tracked.
        if (OpponentUserModel is not { } opponent || Conversation is not { } conversation || !CanDeleteMessages)
            return;
        PlayerSafetyTaxonomy.TrackPlayerSafetyDeleteAllMessages(opponent.BriskoAccountId);
        // Nothing is deleted before the player confirms. The opponent and the conversation are
        // held from the moment of the press, so the confirmation concerns the very talk it was
        // asked for.
        ModelRoot.DialogManager.SpawnStandardDialog("ChatDeleteAllMessagesDialog", () =>
        {
            PlayerSafetyTaxonomy.TrackPlayerSafetyDeleteAllMessagesConfirm(opponent.BriskoAccountId);
            ModelRoot.ConversationManager.DeleteMessages(conversation);
        });
    }

    public override void WillClose() =>
        PlayerSafetyTaxonomy.TrackPlayerSafetyOptionsMenu(ConversationTaxonomy.ChatScreen, "dismiss");

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        PlayerSafetyTaxonomy.TrackPlayerSafetyOptionsMenu(ConversationTaxonomy.ChatScreen, "view");
        OpponentUserModel = (ModelRoot.GameboardManager.GameSimulation?.Game as GameModel)?.Opponent;
        // Announced only here, because the opponent doesn't change afterwards; the other
        // properties go through Notify.
        NotifyPropertyChanged(nameof(OpponentName));
        Notify();
        Events.Add<ConversationMessagesUpdatedEvent>(Notify);
        Events.Add<ConversationMuteUpdatedEvent>(Notify);
        Events.Add<SettingsUpdatedEvent>(Notify);
    }

    private void Notify()
    {
        NotifyPropertyChanged(nameof(IsConversationMuted));
        NotifyPropertyChanged(nameof(CanDeleteMessages));
        NotifyPropertyChanged(nameof(HideMuteCard));
    }
}
