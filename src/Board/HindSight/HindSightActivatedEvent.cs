using Lexaloo.Simulation.Search;

namespace Lexaloo.Board;

/// <summary>A better word shows over the board.</summary>
/// <param name="HindSightMove">None when it goes.</param>
public sealed record HindSightActivatedEvent(PossibleMove? HindSightMove) : IEvent;
