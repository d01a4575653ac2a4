/*
 * Shows the finished text of a system entry, or nothing.
 */
namespace Lexaloo.People;

public sealed class ChatSystemMessageViewModel : ChatMessageViewModelBase<ChatSystemMessageUIModel>
{
    public string Message => MessageModel?.Message ?? "";
}
