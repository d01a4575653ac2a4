/*
 * Takes the place of an opponent's text with a link until the player accepts the talk.
 */
namespace Lexaloo.People;

public sealed record ChatLinkHiddenMessageUIModel(ConversationMessageResponse MessageModel) : ChatUIModelBase
{
    public override ChatPrefabMessageType MessageType => ChatPrefabMessageType.LinkHiddenMessage;

    public override double? Time => MessageModel.CreationTime;
}
