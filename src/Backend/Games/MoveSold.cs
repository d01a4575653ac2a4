namespace Lexaloo.Backend;

/// <summary>A player has got one more move in a game that he was losing.</summary>
/// <param name="Price">In coins; 0 for a gift.</param>
/// <param name="IsForScene">The player has watched one for it.</param>
internal sealed record MoveSold(StoredGame Game, int Price, bool IsForScene);
