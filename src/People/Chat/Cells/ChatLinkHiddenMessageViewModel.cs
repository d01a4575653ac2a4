/*
 * Ties the common cell to the entry for a hidden link.
 */
namespace Lexaloo.People;

public sealed class ChatLinkHiddenMessageViewModel : ChatMessageViewModelBase<ChatLinkHiddenMessageUIModel>;
