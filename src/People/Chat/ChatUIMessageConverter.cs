namespace Lexaloo.People;

/// <summary>Lets a further kind of talk have entries of its own.</summary>
/// <returns>None for a message that looks as everywhere.</returns>
public delegate ChatUIModelBase? ChatUIMessageConverter(ConversationMessageResponse message);
