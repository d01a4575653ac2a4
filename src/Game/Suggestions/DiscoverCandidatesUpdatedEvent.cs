using Brisko.EventBus.Interfaces;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>There are other players to suggest.</summary>
public sealed record DiscoverCandidatesUpdatedEvent(DiscoverResponse DiscoverResponse) : IEvent;
