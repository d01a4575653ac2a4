namespace Lexaloo.People;

public sealed class ChatLinkHiddenMessageViewModel : ChatMessageViewModelBase<ChatLinkHiddenMessageUIModel>
{
    protected override IEnumerable<string> Properties => [];
}
