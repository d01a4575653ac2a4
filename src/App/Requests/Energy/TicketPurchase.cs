using Lexaloo.Wire;

namespace Lexaloo.App;

/// <summary>All tickets of a kind that are missing, for coins.</summary>
public sealed record TicketPurchase(EnergyType Type);
