using Brisko.EventBus.Interfaces;

namespace Lexaloo.App;

/// <summary>An ad was seen, which earns something.</summary>
/// <param name="Network">Whose ad it was.</param>
public sealed record AdRevenueEvent(string Network, double Revenue, string Currency) : IEvent;
