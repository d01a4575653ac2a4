using Lexaloo.Wire;

namespace Lexaloo.People;

public sealed record ChatStickerMessageUIModel(
    string ConversationId,
    ConversationMessageResponse MessageModel,
    string StickerId,
    bool IsMine
) : ChatUIModelBase
{
    public override ChatPrefabMessageType MessageType =>
        IsMine ? ChatPrefabMessageType.PlayerSticker : ChatPrefabMessageType.OtherPlayerSticker;

    public override double? Time => MessageModel.CreationTime;
}
