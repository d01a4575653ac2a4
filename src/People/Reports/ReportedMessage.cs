namespace Lexaloo.People;

/// <param name="IsPvp">Else it stands in the chat of a club.</param>
public sealed record ReportedMessage(string ConversationId, long MessageId, string Text, bool IsPvp);
