using Brisko.EventBus.Interfaces;
using Lexaloo.App;

namespace Lexaloo.Ui;

/// <param name="BlockerVariant">The veil that it wants behind it.</param>
public sealed record TooltipShowStartEvent(TooltipViewModel Tooltip, BlockerVariant BlockerVariant) : IEvent;
