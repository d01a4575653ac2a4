using Brisko.EventBus.Interfaces;
using Lexaloo.Simulation.Search;

namespace Lexaloo.Game;

/// <summary>All moves that the player has on the board now.</summary>
public sealed record PossibleMovesChangedEvent(AllMovesCollector MovesCollector) : IEvent;
