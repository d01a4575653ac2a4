/*
 * Shows a sticker in a talk and, when another player's sticker not yet seen gets its cell, counts
 * the view and marks it as seen.
 */
namespace Lexaloo.People;

public sealed class ChatStickerMessageViewModel : ChatMessageViewModelBase<ChatStickerMessageUIModel>
{
    public AssetRef<object>? Icon => MessageModel?.Sticker.Icon;

    public bool IsWaiting => MessageModel is { IsWaiting: true };

    /// <summary>None of the player's own stickers.</summary>
    public UserModel? Writer =>
        MessageModel is { IsMine: false, MessageModel: var message }
            ? ModelRoot.UserManager.GetUser(message.Pid)
            : null;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Must come first, as it sets MessageModel, which is checked next.
        base.InitializeInternal(parent, data);
        // The player's own stickers, those already seen and those without a message id end here,
        // so scrolling back to a seen sticker doesn't count it again.
        if (
            MessageModel
            is not { IsMine: false, MessageModel: { Meta.SeenSticker: false, MessageId: not null } message }
        )
            return;
        ConversationTaxonomy.TrackStickerMessageViewed(
            MessageModel.Sticker.StickerId,
            ModelRoot.GameboardManager.ActiveGameId.Value ?? 0
        );
        ModelRoot
            .ConversationManager.MarkStickerMessageSeen(MessageModel.ConversationId, message)
            .DoNotAwait(Log<ChatStickerMessageViewModel>.Instance);
    }
}
