namespace Lexaloo.Backend;

/// <summary>A game begins. Who refuses keeps it from doing so.</summary>
internal sealed record GameCreated(StoredGame Game);
