namespace Lexaloo.People;

/// <summary>The other one is writing.</summary>
public sealed class ChatTypingMessageViewModel : ChatMessageViewModelBase<ChatTypingMessageUIModel>
{
    public UserModel? User => MessageModel?.User;
}
