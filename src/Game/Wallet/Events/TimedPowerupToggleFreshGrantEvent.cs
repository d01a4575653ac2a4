/*
 * Tells for one product whether its grant pulse should be shown.
 */
using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

public sealed record TimedPowerupToggleFreshGrantEvent(string ProductId, bool ShouldShowGrantPulse) : IEvent;
