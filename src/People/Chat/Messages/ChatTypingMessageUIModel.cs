/*
 * Shows at the end of a talk that the opponent is typing.
 */
namespace Lexaloo.People;

public sealed record ChatTypingMessageUIModel(UserModel User) : ChatUIModelBase
{
    public override ChatPrefabMessageType MessageType => ChatPrefabMessageType.Typing;
}
