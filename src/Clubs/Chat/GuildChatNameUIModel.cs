/*
 * Heads a run of another member's entries, where GuildChatEntries.WithNames puts it.
 */
using Lexaloo.People;

namespace Lexaloo.Clubs;

public sealed record GuildChatNameUIModel(string Name, GuildRole Role) : ChatUIModelBase
{
    public override ChatPrefabMessageType MessageType => ChatPrefabMessageType.MemberName;
}
