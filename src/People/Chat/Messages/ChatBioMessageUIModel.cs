/*
 * Introduces the opponent above the first message, once no older ones remain.
 */
namespace Lexaloo.People;

public sealed record ChatBioMessageUIModel(UserModel User) : ChatUIModelBase
{
    public override ChatPrefabMessageType MessageType => ChatPrefabMessageType.BioContainer;
}
