namespace Lexaloo.Backend;

/// <summary>Somebody waits for the other's move.</summary>
internal sealed record PlayerNudged(StoredGame Game, HqxId By);
