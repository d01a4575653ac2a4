/*
 * Pairs a game request with its member, who has to be known by then, and picks the prefab by
 * whether the player himself asked.
 */
using Lexaloo.People;

namespace Lexaloo.Clubs;

/// <summary>A member who wants to play.</summary>
public sealed record GuildChatStartGameRequestUIModel(
    ConversationMessageResponse MessageModel,
    UserModel User,
    bool IsMine
) : ChatUIModelBase
{
    public override ChatPrefabMessageType MessageType =>
        IsMine ? ChatPrefabMessageType.GuildStartGameRequest : ChatPrefabMessageType.OtherGuildStartGameRequest;

    public override double? Time => MessageModel.CreationTime;
}
