using Brisko.EventBus.Interfaces;

namespace Lexaloo.Ui;

/// <summary>The player is to hear of something.</summary>
public sealed record ShowInlineNotificationEvent(StandardInlineNotificationConfig Config) : IEvent;
