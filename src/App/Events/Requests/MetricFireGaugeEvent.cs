/*
 * Carries a metric's name and its value, which may be fractional.
 */
using Brisko.EventBus.Interfaces;

namespace Lexaloo.App;

public sealed record MetricFireGaugeEvent(string MetricName, float Value) : IEvent;
