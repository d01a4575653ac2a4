using Lexaloo.People;

namespace Lexaloo.Clubs;

/// <summary>Who has written what stands below, and what he is in the club.</summary>
public sealed class GuildsChatTextMessageNameViewModel : ChatMessageViewModelBase<GuildChatNameUIModel>
{
    public string DisplayName => MessageModel?.Name ?? "";

    public GuildRole GuildRole => MessageModel?.Role ?? GuildRole.Member;
}
