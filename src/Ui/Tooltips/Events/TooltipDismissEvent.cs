using Brisko.EventBus.Interfaces;

namespace Lexaloo.Ui;

/// <summary>It begins to leave.</summary>
public sealed record TooltipDismissEvent(TooltipViewModel Tooltip) : IEvent;
