using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>A player has seen a scene at a place whose feature gives something for it.</summary>
internal sealed record SceneSeen(HqxId Player, WatchToEarnSurfacingPoint Surface);
