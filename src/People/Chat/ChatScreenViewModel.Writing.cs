/*
 * Takes what the player writes: texts through the `ChatInputHelper` on the same object, stickers
 * through a dialog that gets the id of the talk. While he types, `OnInputUpdated` tells the other
 * one, but not at every letter.
 */
using Lexaloo.Common.Time;

namespace Lexaloo.People;

// What the player writes.
public sealed partial class ChatScreenViewModel : IChatInputHelperContainer
{
    /// <summary>
    /// When typing was last reported, or 0 once the field was emptied. Since 0 lies far back, the
    /// next letter is reported at once.
    /// </summary>
    private long _lastSentIsTyping;

    /// <summary>
    /// Also true where there is no input helper.
    /// </summary>
    public bool IsInputEmpty => InputHelper is not { IsInputEmpty: false };

    private ChatInputHelper? InputHelper => Object.Get<ChatInputHelper>();

    public override void TweenInComplete()
    {
        base.TweenInComplete();
        InputHelper?.Select();
    }

    public void OnChatSendMessagePressed()
    {
        if (OpponentUserModel is not { } opponent)
            return;
        InputHelper?.Send(text =>
        {
            ConversationTaxonomy.TrackSendButtonPressedWithGameStatus(
                opponent,
                Game,
                Conversation?.UnreadMsgCount ?? 0
            );
            Manager.SendNewMessage(_conversationId, text, MessageType.Plaintext, GameId);
        });
    }

    public void OnStickersButtonPressed()
    {
        ConversationTaxonomy.TrackStickerButtonTapped(GameId);
        if (ModelRoot.DialogManager.SpawnDialogWithData<ChatStickersViewModel>(this, [_conversationId]) is { } stickers)
            InputHelper?.SelectAfter(stickers).DoNotAwait(Log<ChatScreenViewModel>.Instance);
    }

    public void OnInputUpdated(string updatedText)
    {
        NotifyPropertyChanged(nameof(IsInputEmpty));
        if (OpponentUserModel is not { } opponent)
            return;
        var isTyping = updatedText.Length > 0;
        var pause = ModelRoot.ConfigManager.CurrentConfiguration.ConversationTypingTimeout;
        // The other one takes it as said for as long.
        if (isTyping && TimeUtils.TimeIntervalSinceDate(_lastSentIsTyping) < pause)
            return;
        // Reached by the first letter, by typing on after the pause, and by emptying the field,
        // which no pause holds back.
        _lastSentIsTyping = isTyping ? TimeUtils.ClientUnix() : 0;
        ModelRoot.ConversationManager.HandleUserIsTypingChanged(opponent.BriskoAccountId, isTyping);
    }
}
