using Brisko.EventBus.Interfaces;

namespace Lexaloo.Ui;

public sealed record TooltipShowEndEvent(TooltipViewModel Tooltip) : IEvent;
