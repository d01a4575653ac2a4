/*
 * Carries a metric's name and a whole number to count.
 */
using Brisko.EventBus.Interfaces;

namespace Lexaloo.App;

public sealed record MetricFireCountEvent(string MetricName, int Count) : IEvent;
