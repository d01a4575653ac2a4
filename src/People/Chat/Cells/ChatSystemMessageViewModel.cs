namespace Lexaloo.People;

public sealed class ChatSystemMessageViewModel : ChatMessageViewModelBase<ChatSystemMessageUIModel>
{
    public string Message => MessageModel?.Message ?? "";

    protected override IEnumerable<string> Properties => [nameof(Message)];
}
