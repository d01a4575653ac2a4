namespace Lexaloo.Backend;

/// <summary>The asking player is about to hear what he has, and what waits for him. Features have wait what is due.</summary>
internal sealed record InventoryAsked;
