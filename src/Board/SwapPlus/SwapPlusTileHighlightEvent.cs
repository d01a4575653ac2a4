using Lexaloo.Simulation.Board;

namespace Lexaloo.Board;

/// <summary>The player has got new tiles, and is still to play.</summary>
public sealed record SwapPlusTileHighlightEvent(IReadOnlyList<GameboardTile> TilesToHighlight) : IEvent;
