namespace Lexaloo.People;

/// <param name="IsWaiting">It is on its way to the back end.</param>
public sealed record ChatStickerMessageUIModel(
    string ConversationId,
    ConversationMessageResponse MessageModel,
    StickersModel Sticker,
    bool IsMine,
    bool IsWaiting
) : ChatUIModelBase
{
    public override ChatPrefabMessageType MessageType =>
        IsMine ? ChatPrefabMessageType.PlayerSticker : ChatPrefabMessageType.OtherPlayerSticker;

    public override double? Time => MessageModel.CreationTime;
}
