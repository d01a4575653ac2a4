/*
 * Carries a request to join as a chat entry, with the player's id for answering it before the user
 * is known.
 */
using Brisko.Core.Util;
using Lexaloo.People;

namespace Lexaloo.Clubs;

/// <param name="User">None until he is known.</param>
public sealed record GuildChatJoinRequestUIModel(Pid Player, UserModel? User, double At) : ChatUIModelBase
{
    public override ChatPrefabMessageType MessageType => ChatPrefabMessageType.GuildJoinRequest;

    public override double? Time => At;
}
