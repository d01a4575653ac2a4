namespace Lexaloo.Backend;

/// <summary>All that a player has, and what waits for him, is about to be told. Features have wait what is due.</summary>
public sealed record InventoryShown(HqxId Player);
