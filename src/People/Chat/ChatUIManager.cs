/*
 * Works out one ConversationState for each opponent from the settings, the safety rules, the game
 * on the board and the conversation. That state decides whether messages are hidden, whether the
 * accept gate is shown and whether a talk may be marked as read. Sending and muting are handed on
 * to the ConversationManager, and a mute change that fails is told in a dialog. Unsent texts are
 * the only thing kept here, in the saved model, by conversation id.
 */
namespace Lexaloo.People;

/// <summary>Decides what players see of the talks with their opponents, and whether they can write there.</summary>
public sealed partial class ChatUIManager : InjectableBaseWithModel<ChatUIManagerModel>, IPopupSource
{
    private readonly UserManager _users;
    private readonly ConversationManager _conversations;
    private readonly LoginManager _login;
    private readonly ExvoManager _experiments;
    private readonly SettingsManager _settings;
    private readonly PlayerSafetyManager _safety;
    private readonly GameboardManager _gameboard;
    private readonly DialogManager _dialogs;
    private readonly StickersManager _stickers;

    public ChatUIManager(
        UserManager users,
        ConversationManager conversations,
        LoginManager login,
        ExvoManager experiments,
        SettingsManager settings,
        PlayerSafetyManager safety,
        GameboardManager gameboard,
        DialogManager dialogs,
        StickersManager stickers
    )
    {
        (_users, _conversations, _login, _experiments) = (users, conversations, login, experiments);
        (_settings, _safety, _gameboard, _dialogs) = (settings, safety, gameboard, dialogs);
        _stickers = stickers;
        Init(users, conversations, login, experiments, settings, safety);
    }

    /// <summary>
    /// The dialog itself reports to the PlayerSafetyManager that it was shown, as soon as it is
    /// initialized.
    /// </summary>
    public IEnumerable<PopupConfig> Popups =>
        [
            new("PlayerSafetyInformOnBannedOpponents", _safety.ShouldShowInformOnBannedOpponentsDialog, () =>
                _dialogs.SpawnDialogWithData<ChatPlayerSafetyActionsDialogViewModel>()
            ),
        ];

    public bool StickerMessagesEnabled => IsSwitchedOn("sticker_messages_enabled");

    /// <summary>Of the board.</summary>
    private GameModel? Game => _gameboard.GameSimulation?.Game as GameModel;

    /// <summary>
    /// The checks run from the strongest reason to the weakest and the first that fits wins, so
    /// their order is part of the result. A muted talk in a finished game is Muted and not Rematch,
    /// and with chat switched off the answer is Disabled even without an opponent.
    /// </summary>
    public ConversationState GetChatState(UserModel? opponent)
    {
        var conversation = opponent is null ? null : GetConversation(opponent);
        if (!_settings.SettingCurrentlyEnabled(SettingsListItem.GlobalChatSettings))
            return ConversationState.Disabled;
        if (opponent is not null && _safety.IsChatRestrictedForOpponent(opponent))
            return ConversationState.Restricted;
        if (Game is not { } game || opponent is null)
            return ConversationState.Unavailable;
        var isMuted = conversation is { IsMuted: true };
        // A blocked guest gets states of his own, and these come before the plain mute so that
        // both facts stay known.
        if (_login.IsGuestUser && _safety.IsPvpGuestChatBlocked)
            return isMuted ? ConversationState.MutedGuestUser : ConversationState.GuestUser;
        if (isMuted)
            return ConversationState.Muted;
        // No conversation, no highest id and an id of 0 all count as new.
        var isNew = conversation is not { HighestMessageId: > 0 };
        // A talk that isn't new surely has a conversation, which is why it can be used here
        // without a check. Friends need no consent, and in a new talk there is nothing yet to
        // agree to.
        if (!isNew && !IsFriend(opponent) && !_conversations.IsOptedIn(conversation!))
            return ConversationState.NotOptedIn;
        // The end of the game goes first: a finished game without any messages gives Rematch, not
        // NewConversation.
        return game.IsGameOver ? ConversationState.Rematch
            : isNew ? ConversationState.NewConversation
            : ConversationState.Available;
    }

    /// <summary>Whether the player is asked first if he wants to read what somebody has written.</summary>
    public bool ShowChatAcceptGateOverlay(UserModel opponent) =>
        _safety.ChatAcceptGateEnabled && GetChatState(opponent) == ConversationState.NotOptedIn;

    /// <returns>What the player has written in that talk and not sent.</returns>
    public string GetUnsent(string conversationId) => Model.Unsent.GetValueOrDefault(conversationId, "");

    /// <summary>The app may end at any moment.</summary>
    public void KeepUnsent(string conversationId, string text)
    {
        // An empty text removes the entry instead of storing it, so the model holds only talks
        // with something unsent. GetUnsent answers with an empty text for the others.
        if (text.Length > 0)
            Model.Unsent[conversationId] = text;
        else
            Model.Unsent.Remove(conversationId);
        Save();
    }

    public void SendNewMessage(string conversationId, string message, MessageType type, long gameId) =>
        _conversations.SendNewMessage(conversationId, message, type, gameId);

    /// <summary>
    /// The address of the picture travels as the text of the message, and the id of the sticker
    /// goes along separately.
    /// </summary>
    public void SendNewStickersMessage(string conversationId, StickersModel sticker, long gameId) =>
        _conversations.SendNewMessage(
            conversationId,
            sticker.StickerUrl,
            MessageType.GameboardSticker,
            gameId,
            sticker.StickerId
        );

    /// <summary>Only what the player sees is read.</summary>
    public Task MarkConversationReadIfNeeded(UserModel opponent) =>
        // Whoever is gone asks for no answer, and who was refused has one.
        !opponent.IsDeleted && Game is not { IsDeclinedByLocalPlayer: true } && ShowChatAcceptGateOverlay(opponent)
        || ShouldHideMessages(opponent)
            ? Task.CompletedTask
            : _conversations.MarkConversationRead(IdOf(opponent));

    /// <returns>Whether it succeeded. If not, the player is told.</returns>
    public Task<bool> MuteConversation(UserModel opponent) =>
        TellFailure(_conversations.MuteConversation(opponent.BriskoAccountId));

    /// <summary>
    /// The caller doesn't wait and learns no result, but a refusal still brings up the failure
    /// dialog through TellFailure.
    /// </summary>
    public void UnMuteConversation(UserModel opponent) =>
        TellFailure(_conversations.UnMuteConversation(opponent.BriskoAccountId))
            .DoNotAwait(Log<ChatUIManager>.Instance);

    /// <summary>
    /// Needs the player's own id as well as the opponent's, so it follows whoever is logged in.
    /// </summary>
    public string IdOf(UserModel opponent) => ConversationUtils.GetConversationId(_login.Pid, opponent.BriskoAccountId);

    /// <summary>
    /// Passes the result on unchanged and adds the dialog only when the change came back as false.
    /// </summary>
    private async Task<bool> TellFailure(Task<bool> change)
    {
        if (await change)
            return true;
        _dialogs.SpawnFailureDialog(_conversations.WhenKnown);
        return false;
    }

    private ConversationModel? GetConversation(UserModel opponent) =>
        _conversations.GetConversationFromId(IdOf(opponent));

    private static bool IsFriend(UserModel user) => user.IsInGroup(UserGroup.FacebookFriends);

    /// <summary>
    /// Without consent the messages are hidden only if there is no accept gate. With the gate they
    /// are still built, and the other side's links are covered in Convert.
    /// </summary>
    private bool ShouldHideMessages(UserModel opponent) =>
        GetChatState(opponent) switch
        {
            ConversationState.Muted
            or ConversationState.Unavailable
            or ConversationState.Disabled
            or ConversationState.Restricted => true,
            ConversationState.NotOptedIn => !_safety.ChatAcceptGateEnabled,
            _ => false,
        };

    /// <summary>
    /// Every switch read here belongs to the same experiment, the one for moves in the talk as well
    /// as the one for stickers.
    /// </summary>
    private bool IsSwitchedOn(string variable) => _experiments.IsOn(ExvoOptimizations.StickersInChat, variable);
}
