namespace Lexaloo.Board;

/// <summary>The player has met a blocked square for the first time.</summary>
public sealed record BlockerTileFtueEvent : IEvent;
