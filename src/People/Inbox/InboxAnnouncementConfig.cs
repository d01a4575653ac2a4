namespace Lexaloo.People;

/// <summary>A message that drops over the games list with a large picture.</summary>
public sealed record InboxAnnouncementConfig(InboxMessageModel Message) : StandardInlineNotificationConfig;
