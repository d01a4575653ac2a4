/*
 * Carries the opponent for the advice placed below a flagged message.
 */
namespace Lexaloo.People;

public sealed record ChatPlayerSafetyUIModel(UserModel User) : ChatUIModelBase
{
    public override ChatPrefabMessageType MessageType => ChatPrefabMessageType.PlayerSafety;
}
