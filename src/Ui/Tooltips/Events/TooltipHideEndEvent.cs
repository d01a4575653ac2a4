using Brisko.EventBus.Interfaces;

namespace Lexaloo.Ui;

/// <summary>It has left, or its screen has gone with it.</summary>
public sealed record TooltipHideEndEvent(TooltipViewModel Tooltip) : IEvent;
