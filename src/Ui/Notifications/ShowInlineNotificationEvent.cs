using Brisko.EventBus.Interfaces;

namespace Lexaloo.Ui;

/// <summary>The player is to see a banner, as soon as no other one shows.</summary>
public sealed record ShowInlineNotificationEvent(StandardInlineNotificationConfig Config) : IEvent;
