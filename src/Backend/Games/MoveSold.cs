namespace Lexaloo.Backend;

/// <summary>A player has got one more move in a game that he was losing.</summary>
/// <param name="Price">In coins; 0 for a gift.</param>
internal sealed record MoveSold(StoredGame Game, int Price);
