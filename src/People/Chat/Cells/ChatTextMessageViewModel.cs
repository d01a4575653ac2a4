namespace Lexaloo.People;

public sealed class ChatTextMessageViewModel : ChatMessageViewModelBase<ChatTextMessageUIModel>
{
    public string Message => MessageModel?.MessageModel.Text ?? "";

    public bool IsWaiting => MessageModel is { IsWaiting: true };

    public bool EndsTurn => MessageModel is { EndsTurn: true };

    protected override IEnumerable<string> Properties => [nameof(Message), nameof(IsWaiting), nameof(EndsTurn)];
}
